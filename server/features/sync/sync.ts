import type { SyncPullPage } from '../../../src/core/data/sync/pull-protocol';
import type { SyncPushReply, SyncPushResult } from '../../../src/core/data/sync/push-batch';
import { clampOccurredAt } from '../../../src/core/data/sync/push-protocol';
import { cardKindOfChange, cardKinds, type CardKind } from '../../../src/core/models/card-kinds';
import { ReviewGrade } from '../../../src/core/models/flashcards';
import { mapOrEmpty } from '../../../src/core/records/json/values';
import { isoText, parseTime } from '../../../src/core/records/time';
import { signedIn } from '../../shared/learners';
import { bodyOf, ok, refuse, textOf, type Json, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { longestAway } from '../../shared/when-done';
import { gradeCard } from '../../study/grading';
import { putOffKnownCards } from '../../study/known-cards';
import { Study } from '../../study/study';
import { pageAfter } from './pull';

const pageSize = 200;
const mostEntries = 500;

/** Takes the changes of a learner's devices, and tells each what the others have changed. */
export function sync(routes: Routes): void {
  routes.post(
    '/api/sync/push',
    signedIn(async (context, learner) => {
      const { entries } = await bodyOf(context);
      if (!Array.isArray(entries) || entries.length > mostEntries) {
        return refuse(context, 400, 'INVALID_BATCH');
      }
      const study = new Study(context.get('world'), learner);
      const results = entries.map((entry) => takeEntry(study, mapOrEmpty(entry)));
      return ok<Told<SyncPushReply, 'results'>>(context, {
        results,
        serverTime: new Date().toISOString(),
      });
    }),
  );
  routes.get(
    '/api/sync/pull',
    signedIn((context, learner) => {
      const { scopes = '', since = '0', limit = '' } = context.req.query();
      const world = context.get('world');
      const study = new Study(world, learner);
      if (putOffKnownCards(study, Date.now())) world.save();
      return ok<SyncPullPage>(
        context,
        pageAfter(study, scopes.split(','), since, Number(limit) || pageSize),
      );
    }),
  );
}

/** One bad entry does not cost the others of its batch. */
function takeEntry(study: Study, entry: Json): Told<SyncPushResult, 'clientMutationId'> {
  const clientMutationId = textOf(entry.clientMutationId);
  const { answer: error, isRepeat } = study.once(clientMutationId, () => takeReview(study, entry));
  if (error !== null) return { clientMutationId, status: 'rejected', error };
  return { clientMutationId, status: isRepeat ? 'replayed' : 'applied' };
}

/** Gives what is wrong with it, or null. */
function takeReview(study: Study, entry: Json): string | null {
  const kind = cardKindOfChange(entry.kind);
  const clientMutationId = textOf(entry.clientMutationId);
  if (!kind || clientMutationId === '') return 'UNKNOWN_KIND';
  const payload = mapOrEmpty(entry.payload);
  const [grade, mode] = [ReviewGrade.fromWire(payload.grade), textOf(payload.mode)];
  if (!grade) return 'UNKNOWN_GRADE';
  const [scope, cardId] = [cardKinds[kind].scope, cardIdOf(payload, kind)];
  const card = study.find(scope, cardId);
  if (!card) return 'CARD_NOT_FOUND';
  const now = Date.now();
  const told = clampOccurredAt(parseTime(textOf(entry.occurredAt)) ?? now, now);
  // Not held to two weeks: the card goes by when it was seen, and so do the statistics and the streak.
  const seen = Math.min(Math.max(parseTime(textOf(entry.doneAt)) ?? told, now - longestAway), told);
  // A card that was deleted elsewhere stays deleted; the answer still counts as practice.
  const before = mode === 'cram' ? null : card.data;
  if (before) study.put(scope, cardId, gradeCard(before, kind, cardId, grade, seen));
  const occurredAt = isoText(seen);
  study.take({ clientMutationId, scope, cardId, grade, mode, occurredAt, before });
  return null;
}

const cardIdOf = (payload: Json, kind: CardKind): string =>
  Object.keys(cardKinds[kind].identity)
    .map((field) => String(payload[field]))
    .join(':');
