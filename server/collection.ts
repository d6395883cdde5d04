import { signedIn } from './learners';
import { bodyOf, ok, refuse, textOf, type Json } from './reply';
import type { Routes } from './routes';
import { Study } from './study';

/** The words that a learner has chosen to study. */
export function collection(routes: Routes): void {
  routes.post(
    '/api/collection',
    signedIn(async (context, learner) => {
      const { wordId, clientMutationId } = await bodyOf(context);
      if (!Number.isInteger(wordId)) return refuse(context, 400, 'UNKNOWN_WORD');
      const study = new Study(context.get('world'), learner);
      study.once(textOf(clientMutationId), () => {
        const id = `${String(wordId)}:jp_to_en`;
        const card = newCard({ wordId, direction: 'jp_to_en' }, 'collection');
        if (study.find('wordCards', id)?.data) return null;
        study.put('wordCards', id, card);
        study.progress.report({ wordsCollected: 1 });
        return null;
      });
      return ok(context, { wordId });
    }),
  );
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
