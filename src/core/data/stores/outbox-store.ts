import type { ExpressionBuilder } from 'kysely';

import { joinedChoiceId } from '../../account/choice-id';
import { cardKindOfChange, cardKinds } from '../../models/card-kinds';
import type { SyncScope } from '../../models/sync';
import { jsonOrNull } from '../../records/json/parse';
import { mapOrEmpty, type JsonObject } from '../../records/json/values';
import { isoText, type Time } from '../../records/time';
import type { Database } from '../database/database';
import { anyOf, query, type Tables } from '../tables/query';
import { outboxEntries, type CardRow, type OutboxEntry } from '../tables/schema';
import { findCard, settleLocalReview, upsertCards } from './card-store';
import { forgetSyncCursor } from './cursor-store';

/** A change on its way into the outbox, and whose it is. */
export type NewOutboxEntry = Pick<
  OutboxEntry,
  'userId' | 'clientMutationId' | 'kind' | 'method' | 'path' | 'payload' | 'createdAt'
>;

/** Queues a change once: a second one with the same id gives the first back. */
export function insertOutboxEntry(db: Database, entry: NewOutboxEntry): OutboxEntry {
  outboxEntries.insertOrIgnore(db, entry);
  return outboxEntries.find(db, { clientMutationId: entry.clientMutationId }) as OutboxEntry;
}

/**
 * Of choices of one kind only the last counts. It takes the place of those that wait, and says what they
 * said: else one that the server failed over could arrive after it.
 */
export function insertOutboxChoice(db: Database, entry: NewOutboxEntry): OutboxEntry {
  const older = listWaitingChoices(db, entry.userId, entry.kind);
  for (const { id } of older) outboxEntries.delete(db, { id });
  const all = [...older, entry];
  const clientMutationId = joinedChoiceId(all.map((one) => one.clientMutationId));
  const payload = JSON.stringify({ ...saidBy(all), clientMutationId });
  return insertOutboxEntry(db, { ...entry, clientMutationId, payload });
}

/** What a learner has chosen of one kind, and the server has not heard yet. */
export const readWaitingChoice = (db: Database, userId: string, kind: string): JsonObject =>
  saidBy(listWaitingChoices(db, userId, kind));

const listWaitingChoices = (db: Database, userId: string, kind: string) =>
  outboxEntries
    .select(db, { userId, kind }, { orderBy: 'createdAt' })
    .filter(({ status }) => status !== 'rejected');

/** All together; of two that say the same thing the later one counts. */
function saidBy(choices: readonly Pick<OutboxEntry, 'payload'>[]): JsonObject {
  const said = choices.map(({ payload }) => mapOrEmpty(jsonOrNull(payload)));
  const { clientMutationId: _, ...choice } = Object.assign({}, ...said) as JsonObject;
  return choice;
}

/** Changes that the server has failed over more often than this are late: the others overtake them. */
const patience = 2;

/** Takes the oldest changes that wait, and marks them as being sent. */
export function takePendingOutbox(
  db: Database,
  userId: string,
  now: Time,
  limit: number,
): readonly OutboxEntry[] {
  const oldest = query
    .selectFrom('outbox_entries')
    .selectAll()
    .where('user_id', '=', userId)
    .where('status', '=', 'pending')
    .orderBy((entry) => entry.fn('max', ['attempts', entry.val(patience)]))
    .orderBy('created_at')
    .orderBy('id')
    .limit(limit);
  const taken = outboxEntries.rows(db, oldest);
  const sending = query
    .updateTable('outbox_entries')
    .set({ status: 'inFlight', last_attempt_at: isoText(now) })
    .where('id', 'in', anyOf(taken.map(({ id }) => id)));
  db.run(sending);
  return taken;
}

/** Whatever an earlier run has left half sent waits again. A repeat does no harm. */
export const recoverInFlightOutbox = (db: Database, userId: string): number =>
  db.run(
    query
      .updateTable('outbox_entries')
      .set({ status: 'pending' })
      .where('user_id', '=', userId)
      .where('status', 'not in', ['pending', 'rejected']),
  );

/** What became of a change: the server has it, will never take it, or could not say. */
export interface SettledChange {
  readonly id: number;
  readonly clientMutationId: string;
  readonly is: 'accepted' | 'refused' | 'failed';
  readonly reason: string | null;
}

/** Notes the server's answers in the outbox and with the reviews that they are about. */
export function settleOutbox(db: Database, settled: readonly SettledChange[], at: Time): void {
  const accepted = settled.filter(({ is }) => is === 'accepted');
  db.run(query.deleteFrom('outbox_entries').where('id', 'in', anyOf(accepted.map(({ id }) => id))));
  const confirmed = query
    .updateTable('local_reviews')
    .set({ acknowledged_at: isoText(at), rejected_reason: null })
    .where('client_mutation_id', 'in', anyOf(accepted.map((change) => change.clientMutationId)));
  db.run(confirmed);
  for (const { id, clientMutationId, is, reason } of settled) {
    if (is === 'accepted') continue;
    noteFailure(db, id, reason, is === 'refused' ? 'rejected' : 'pending');
    if (is === 'refused') settleLocalReview(db, clientMutationId, at, reason);
  }
  forgetSettledReviews(db, at);
}

/** So long (ms) a review that the server has answered can still be asked for. */
const answeredLife = 86_400_000;
/** Devices that have kept years of them lose a few with each answer, which holds up nobody. */
const mostForgotten = 1000;

function forgetSettledReviews(db: Database, now: Time): void {
  const old = query
    .selectFrom('local_reviews')
    .select('id')
    .where('acknowledged_at', '<', isoText(now - answeredLife))
    .where((review) => review.not(review.exists(youngCardOf(review))))
    .orderBy('id')
    .limit(mostForgotten);
  db.run(query.deleteFrom('local_reviews').where('id', 'in', old));
}

/** While a card is young, its first review tells on which day it was begun: see `countCardsStartedSince`. */
const youngCardOf = (review: ExpressionBuilder<Tables, 'local_reviews'>) =>
  review
    .selectFrom('cards')
    .select('cards.id')
    .whereRef('cards.user_id', '=', 'local_reviews.user_id')
    .whereRef('cards.kind', '=', 'local_reviews.card_kind')
    .whereRef('cards.entity_key', '=', 'local_reviews.entity_key')
    .where('cards.reps', '<=', 1)
    .where('cards.lapses', '=', 0);

const noteFailure = (
  db: Database,
  id: number,
  reason: string | null,
  status: 'pending' | 'rejected',
): number =>
  db.run(
    query
      .updateTable('outbox_entries')
      .set((entry) => ({ status, attempts: entry('attempts', '+', 1), last_error: reason }))
      .where('id', '=', id),
  );

interface OutboxCounts {
  /** Not confirmed yet, also while it is being sent. */
  readonly pending: number;
  /** Those among them that the server fails over again and again. */
  readonly late: number;
  readonly refused: number;
}

export function countOutbox(db: Database, userId: string): OutboxCounts {
  const counts = query
    .selectFrom('outbox_entries')
    .select(({ fn }) => [
      fn.countAll<number>().filterWhere('status', '<>', 'rejected').as('pending'),
      fn
        .countAll<number>()
        .filterWhere((entry) =>
          entry.and([entry('status', '<>', 'rejected'), entry('attempts', '>', patience)]),
        )
        .as('late'),
      fn.countAll<number>().filterWhere('status', '=', 'rejected').as('refused'),
    ])
    .where('user_id', '=', userId);
  return db.rows(counts)[0] ?? { pending: 0, late: 0, refused: 0 };
}

export const listRejectedOutbox = (db: Database, userId: string): readonly OutboxEntry[] =>
  outboxEntries.select(db, { userId, status: 'rejected' }, { orderBy: 'createdAt' });

/** The changes of some kinds that wait, and those that were refused, the oldest first. */
export function listOutboxOf(
  db: Database,
  userId: string,
  ...kinds: readonly string[]
): readonly OutboxEntry[] {
  const changes = query
    .selectFrom('outbox_entries')
    .selectAll()
    .where('user_id', '=', userId)
    .where('kind', 'in', anyOf(kinds))
    .orderBy('id');
  return outboxEntries.rows(db, changes);
}

/** A server that is down fails over all of them: the oldest are enough for a learner to look at. */
export function listLateOutbox(db: Database, userId: string): readonly OutboxEntry[] {
  const late = query
    .selectFrom('outbox_entries')
    .selectAll()
    .where('user_id', '=', userId)
    .where('status', '<>', 'rejected')
    .where('attempts', '>', patience)
    .orderBy('created_at')
    .orderBy('id')
    .limit(20);
  return outboxEntries.rows(db, late);
}

/** What was found of a change that is to be taken back. */
type Withdrawal = 'withdrawn' | 'refused' | 'mayHaveArrived' | 'hasArrived';

/**
 * Takes a change back that the server does not have. One that was sent without an answer stays:
 * only the next push can tell whether it has arrived.
 */
export function withdrawOutboxEntry(db: Database, clientMutationId: string): Withdrawal {
  const entry = outboxEntries.find(db, { clientMutationId });
  if (!entry) return 'hasArrived';
  const isRefused = entry.status === 'rejected';
  if (!isRefused && entry.lastAttemptAt !== null) return 'mayHaveArrived';
  outboxEntries.delete(db, { id: entry.id });
  return isRefused ? 'refused' : 'withdrawn';
}

/** Takes a scheduled review back. `before` is its card as it was. */
export function withdrawLocalReview(
  db: Database,
  clientMutationId: string,
  before: CardRow,
  now: Time,
): Withdrawal {
  const found = withdrawOutboxEntry(db, clientMutationId);
  if (found === 'mayHaveArrived' || found === 'hasArrived') return found;
  settleLocalReview(db, clientMutationId, now, 'undone.before_send');
  // A pull since then has brought the server's card, which never had this review.
  const { id: _, ...row } = before;
  const { userId, kind, entityKey, serverUpdatedAt } = row;
  const present = findCard(db, { userId, kind, entityKey });
  if (present?.serverUpdatedAt === serverUpdatedAt) upsertCards(db, [row]);
  return found;
}

/**
 * Throws one change away that was refused or is late, or all that were refused. The server's cards come
 * back with the next pull.
 */
export function discardOutbox(
  db: Database,
  userId: string,
  now: Time,
  id: number | null = null,
): readonly OutboxEntry[] {
  const refused = listRejectedOutbox(db, userId);
  const discarded =
    id === null
      ? refused
      : [...refused, ...listLateOutbox(db, userId)].filter((entry) => entry.id === id);
  for (const entry of discarded) {
    settleLocalReview(db, entry.clientMutationId, now, 'discarded');
    outboxEntries.delete(db, { id: entry.id });
    const scope = scopeOf(entry);
    if (scope) forgetSyncCursor(db, userId, scope);
  }
  return discarded;
}

/** Changes that were queued before it was known who is signed in belong to that learner. */
export const claimOwnerlessOutbox = (db: Database, userId: string): number =>
  outboxEntries.update(db, { userId: '' }, { userId });

/** Where the server keeps what the change was about. */
function scopeOf({ kind }: Pick<OutboxEntry, 'kind'>): SyncScope | null {
  const cardKind = cardKindOfChange(kind);
  return cardKind && cardKinds[cardKind].scope;
}
