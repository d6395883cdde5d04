import type { CollectedCard } from '../../../src/features/collection/collected-card';
import type { CollectionStats } from '../../../src/features/collection/collection-stats';
import { signedIn } from '../../shared/learners';
import { isOvertaken } from '../../shared/newest-choices';
import { bodyOf, ok, pageOf, refuse, textOf, type Json } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { whenDone } from '../../shared/when-done';
import { CardDesk } from '../../study/card-desk';
import { newCard } from '../../study/cards';
import { cardIdOf, collectWord } from '../../study/collect-word';
import { collectionRows, statsOf } from '../../study/collection-lists';
import { Study, type RowData } from '../../study/study';
import { readerOf } from '../../study/word-summaries';

/** The words that a learner has chosen to study. */
export function collection(routes: Routes): void {
  routes.get(
    '/api/collection',
    signedIn(async (context, learner) => {
      const study = new Study(context.get('world'), learner);
      const found = await collectionRows(study, readerOf(context).locale, context.req.query());
      return ok<readonly CollectedCard[]>(context, pageOf(context, found, 30));
    }),
  );
  routes.get(
    '/api/collection/stats',
    signedIn(async (context, learner) =>
      ok<CollectionStats>(context, await statsOf(new CardDesk(context.get('world'), learner))),
    ),
  );
  routes.post(
    '/api/collection',
    signedIn(async (context, learner) => {
      const [world, body] = [context.get('world'), await bodyOf(context)];
      const { wordId, clientMutationId, occurredAt } = body;
      if (!Number.isInteger(wordId)) return refuse(context, 400, 'UNKNOWN_WORD');
      const study = new Study(world, learner);
      const { answer } = study.once(textOf(clientMutationId), () =>
        isOvertaken(world, learner, body, 'wordId')
          ? { wordId, alreadyCollected: true }
          : collectWord(study, Number(wordId), whenDone(occurredAt)),
      );
      return ok<unknown>(context, answer);
    }),
  );
  const change = (said: string, changed: (card: Json) => RowData) =>
    signedIn(async (context, learner) => {
      const [world, body] = [context.get('world'), await bodyOf(context)];
      const study = new Study(world, learner);
      const wordId = Number(context.req.param('id'));
      const { answer: isThere } = study.once(
        textOf(body.clientMutationId),
        () => isOvertaken(world, learner, body, 'wordId') || changeCard(study, wordId, changed),
      );
      return isThere
        ? ok<unknown>(context, { wordId, [said]: true })
        : refuse(context, 404, 'NOT_COLLECTED');
    });
  routes.post(
    '/api/collection/:id/reset',
    change('reset', ({ wordId, source, collectedAt, chosenAt }): RowData => ({
      ...newCard({ wordId, direction: 'jp_to_en' }, source === 'lesson' ? 'lesson' : 'collection'),
      collectedAt,
      chosenAt,
    })),
  );
  routes.delete(
    '/api/collection/:id',
    change('suspended', (card): RowData => ({ ...card, suspendedAt: new Date().toISOString() })),
  );
}

/** False when the word is not in the collection. */
function changeCard(study: Study, wordId: number, change: (card: Json) => RowData): boolean {
  const card = study.find('wordCards', cardIdOf(wordId))?.data;
  if (card) study.put('wordCards', cardIdOf(wordId), change(card));
  return Boolean(card);
}
