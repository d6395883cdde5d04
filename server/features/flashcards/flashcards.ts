import { ReviewDeck } from '../../../src/core/models/card-kinds';
import { isCollected } from '../../../src/core/models/flashcards';
import { shuffled } from '../../../src/core/practice/shuffled';
import type { FlashcardQueue } from '../../../src/features/flashcards/data/queue-documents';
import type { FlashcardHub } from '../../../src/features/flashcards/hub/flashcard-hub';
import { defaultSchedulerConfig } from '../../../src/features/flashcards/scheduler/scheduler-config';
import { allWords } from '../../content/words';
import { signedIn } from '../../shared/learners';
import { newestOf } from '../../shared/newest-choices';
import { bodyOf, localeOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner } from '../../shared/world';
import type { ToldContent } from '../../study/card-books/card-book';
import { cardBooks, contentOf } from '../../study/card-books/card-books';
import { wordContent } from '../../study/card-books/word-cards';
import { CardDesk } from '../../study/card-desk';
import { isIn, type Card } from '../../study/cards';

/** What there is to study, and what its cards show. The reviews themselves arrive by sync. */
export function flashcards(routes: Routes): void {
  routes.get(
    '/api/flashcard/hub',
    signedIn((context, learner) => ok<FlashcardHub>(context, deskOf(context, learner).hub())),
  );
  routes.get(
    '/api/flashcard/queue',
    signedIn(async (context, learner) => {
      const { deck, limit, cards: names } = context.req.query();
      const desk = deskOf(context, learner);
      const cards = names ? desk.named(names.split(',')) : desk.queue(deckOf(deck));
      return ok<FlashcardQueue>(context, await queueOf(context, cards, limit));
    }),
  );
  routes.get(
    '/api/grammar/queue',
    signedIn(async (context, learner) => {
      const cards = deskOf(context, learner).queue('grammar');
      return ok<FlashcardQueue>(context, await queueOf(context, cards, context.req.query('limit')));
    }),
  );
  routes.post(
    '/api/flashcard/cram/start',
    signedIn(async (context, learner) => {
      const { scope, deck, level, limit } = await bodyOf(context);
      const desk = deskOf(context, learner);
      const collected = desk.cardsOf(deckOf(deck)).filter(({ data }) => isCollected(data));
      const todays = () => desk.today.cards.filter((card) => isIn(deckOf(deck), card));
      const own = collected.length > 0 ? collected : todays(); // who begins has nothing else
      const levels = await Promise.all(
        own.map(async ({ kind, data }) => cardBooks[kind].levelOf(data)),
      );
      const wanted = own.filter(({ data }, at) => {
        if (scope === 'leeches') return data.leechAt !== null;
        return scope !== 'level' || levels[at] === level;
      });
      return ok<FlashcardQueue>(context, await queueOf(context, shuffled(wanted), limit));
    }),
  );
  routes.post(
    '/api/flashcard/undo',
    signedIn(async (context, learner) => {
      const { clientMutationId } = await bodyOf(context);
      const name = textOf(clientMutationId) || null;
      const isUndone = deskOf(context, learner).study.takeBackReview(name);
      return isUndone
        ? ok<unknown>(context, { reverted: true })
        : refuse(context, 404, 'NO_REVIEW');
    }),
  );
  routes.post(
    '/api/flashcard/reverse',
    signedIn(async (context, learner) => {
      const { enabled } = newestOf(context.get('world'), learner, await bodyOf(context));
      const desk = deskOf(context, learner);
      if (enabled !== undefined) desk.switchReverse(enabled === true);
      return ok<{ readonly enabled: boolean }>(context, { enabled: desk.reverseEnabled });
    }),
  );
  routes.get(
    '/api/flashcard/browse',
    signedIn((context) => {
      const { level, limit } = context.req.query();
      const ofLevel = allWords.filter((word) => word.level === level);
      const shown = shuffled(ofLevel).slice(0, countOf(limit, 50));
      const cards = shown.map((word): ToldContent => ({
        cardType: 'word',
        ...wordContent(word, localeOf(context)),
      }));
      return ok<FlashcardQueue>(context, { cards });
    }),
  );
}

const deskOf = (context: RouteContext, learner: Learner) =>
  new CardDesk(context.get('world'), learner);

async function queueOf(
  context: RouteContext,
  cards: readonly Card[],
  limit: unknown,
): Promise<Told<FlashcardQueue>> {
  const contents = await Promise.all(cards.map((card) => contentOf(card, localeOf(context))));
  return {
    cards: contents.filter((one) => one !== null).slice(0, countOf(limit, 200)),
    schedulerConfig: defaultSchedulerConfig,
    knowsNames: true,
  };
}

const deckOf = (name: unknown): ReviewDeck => ReviewDeck.fromWire(name) ?? 'all';

const countOf = (value: unknown, otherwise: number): number =>
  Number(value) > 0 ? Number(value) : otherwise;
