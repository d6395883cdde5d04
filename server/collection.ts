import { isoText } from '../src/core/records/time';
import { beforeAllNew } from './cards';
import { listed, statsOf } from './collected-words';
import { signedIn } from './learners';
import { bodyOf, ok, refuse, textOf, type Json } from './reply';
import type { Routes } from './routes';
import { isCollected, Study } from './study';
import { readerOf } from './word-summaries';

/** The words that a learner has chosen to study. */
export function collection(routes: Routes): void {
  routes.get(
    '/api/collection',
    signedIn(async (context, learner) => {
      const { page = '1', pageSize = '30', ...wanted } = context.req.query();
      const study = new Study(context.get('world'), learner);
      const found = await listed(study, readerOf(context).locale, wanted);
      const size = Math.min(Math.max(Number(pageSize) || 30, 1), 100);
      const start = (Math.max(Number(page) || 1, 1) - 1) * size;
      return ok(context, found.slice(start, start + size));
    }),
  );
  routes.get(
    '/api/collection/stats',
    signedIn(async (context, learner) =>
      ok(context, await statsOf(new Study(context.get('world'), learner))),
    ),
  );
  routes.post(
    '/api/collection',
    signedIn(async (context, learner) => {
      const { wordId, clientMutationId } = await bodyOf(context);
      if (!Number.isInteger(wordId)) return refuse(context, 400, 'UNKNOWN_WORD');
      const study = new Study(context.get('world'), learner);
      const { answer } = study.once(textOf(clientMutationId), () =>
        collectWord(study, Number(wordId)),
      );
      return ok(context, answer);
    }),
  );
  routes.post(
    '/api/collection/:id/reset',
    signedIn((context, learner) => {
      const study = new Study(context.get('world'), learner);
      const wordId = Number(context.req.param('id'));
      const isThere = changeCard(study, wordId, (card) => ({
        ...newCard(
          { wordId, direction: 'jp_to_en' },
          card.source === 'lesson' ? 'lesson' : 'collection',
        ),
        collectedAt: card.collectedAt,
        chosenAt: card.chosenAt,
      }));
      return isThere ? ok(context, { wordId, reset: true }) : refuse(context, 404, 'NOT_COLLECTED');
    }),
  );
  routes.delete(
    '/api/collection/:id',
    signedIn((context, learner) => {
      const study = new Study(context.get('world'), learner);
      const wordId = Number(context.req.param('id'));
      const suspendedAt = new Date().toISOString();
      const isThere = changeCard(study, wordId, (card) => ({ ...card, suspendedAt }));
      return isThere
        ? ok(context, { wordId, suspended: true })
        : refuse(context, 404, 'NOT_COLLECTED');
    }),
  );
}

const keyOf = (wordId: number) => `${wordId}:jp_to_en`;

/** A word that was paused comes back to where it was. */
export function collectWord(study: Study, wordId: number): Json {
  const found = study.find('wordCards', keyOf(wordId))?.data;
  const known = found && isCollected(found) ? found : null;
  const isPaused = Boolean(known?.suspendedAt);
  if (!known) {
    // Devices show new cards by this date, the earliest first.
    const place = isoText(beforeAllNew(study, Date.now()));
    const card = newCard({ wordId, direction: 'jp_to_en' }, 'collection', place);
    study.put('wordCards', keyOf(wordId), { ...card, chosenAt: isoText(Date.now()) });
    study.progress.report({ wordsCollected: 1 });
  } else if (isPaused) {
    study.put('wordCards', keyOf(wordId), { ...known, suspendedAt: null });
  }
  return { wordId, created: !known, resumed: isPaused, alreadyCollected: !!known && !isPaused };
}

/** False when the word is not in the collection. */
function changeCard(study: Study, wordId: number, change: (card: Json) => Json): boolean {
  const card = study.find('wordCards', keyOf(wordId))?.data;
  if (card) study.put('wordCards', keyOf(wordId), change(card));
  return Boolean(card);
}

/** A card that nobody has seen yet. `identity` says which one it is. */
export function newCard(identity: Json, source: string, now = new Date().toISOString()): Json {
  return {
    ...identity,
    source,
    collectedAt: now,
    due: now,
    state: 'new',
    stepIndex: 0,
    intervalDays: 0,
    easeFactor: 2.5,
    reps: 0,
    lapses: 0,
    stability: null,
    difficulty: null,
    lastReviewAt: null,
    masteredAt: null,
    leechAt: null,
    suspendedAt: null,
    buriedUntil: null,
  };
}
