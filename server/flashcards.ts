import type { UiLocale } from '../src/core/models/account';
import { ReviewDeck } from '../src/core/models/flashcards';
import { defaultSchedulerConfig } from '../src/features/flashcards/scheduler/scheduler-config';
import type { RouteContext, Routes } from './app';
import { contentOf, wordContent } from './card-contents';
import { cardsOf, isReverse, shuffled, type Card } from './cards';
import { words } from './content/words';
import { Desk } from './desk';
import { signedIn } from './learners';
import { bodyOf, ok, refuse, textOf } from './reply';
import type { Learner } from './world';

/** What there is to study, and what its cards show. The reviews themselves arrive by sync. */
export function flashcards(routes: Routes): void {
  routes.get(
    '/api/flashcard/hub',
    signedIn((context, learner) => ok(context, deskOf(context, learner).hub())),
  );
  routes.get(
    '/api/flashcard/queue',
    signedIn((context, learner) => {
      const { deck, limit } = context.req.query();
      const desk = deskOf(context, learner);
      const cards = cardsOf(desk.study, ReviewDeck.fromWire(deck) ?? 'all');
      const wanted = cards.filter((card) => desk.reverseEnabled || !isReverse(card));
      return ok(context, queueOf(context, wanted, limit));
    }),
  );
  routes.get(
    '/api/grammar/queue',
    signedIn((context, learner) => {
      const cards = cardsOf(deskOf(context, learner).study, 'grammar');
      return ok(context, queueOf(context, cards, context.req.query('limit')));
    }),
  );
  routes.post(
    '/api/flashcard/cram/start',
    signedIn(async (context, learner) => {
      const { scope, deck, level, limit } = await bodyOf(context);
      const cards = cardsOf(deskOf(context, learner).study, ReviewDeck.fromWire(deck) ?? 'all');
      const wanted = cards.filter(({ kind, data }) => {
        if (scope === 'leeches') return data.leechAt !== null;
        return scope !== 'level' || (level === 'N5' && kind !== 'kana');
      });
      return ok(context, queueOf(context, shuffled(wanted), limit));
    }),
  );
  routes.post(
    '/api/flashcard/undo',
    signedIn((context, learner) => {
      const review = deskOf(context, learner).study.takeBackLastReview();
      return review ? ok(context, { reverted: true }) : refuse(context, 404, 'NO_REVIEW');
    }),
  );
  routes.post(
    '/api/flashcard/reverse',
    signedIn(async (context, learner) => {
      const { enabled } = await bodyOf(context);
      const desk = deskOf(context, learner);
      desk.switchReverse(enabled === true);
      return ok(context, { enabled: desk.reverseEnabled });
    }),
  );
  routes.get(
    '/api/flashcard/browse',
    signedIn((context) => {
      const { level, limit } = context.req.query();
      const shown = level === 'N5' ? shuffled(words).slice(0, Number(limit) || 50) : [];
      return ok(context, { cards: shown.map((word) => wordContent(word, localeOf(context))) });
    }),
  );
}

const deskOf = (context: RouteContext, learner: Learner) => new Desk(context.get('world'), learner);

/** Also of cards that are due later: a device may be without a connection by then. */
function queueOf(context: RouteContext, cards: readonly Card[], limit: unknown) {
  const contents = cards.flatMap((card) => contentOf(card, localeOf(context)) ?? []);
  return {
    cards: contents.slice(0, Number(limit) || 200),
    schedulerConfig: defaultSchedulerConfig,
  };
}

const localeOf = (context: RouteContext): UiLocale =>
  textOf(context.req.header('x-ui-locale')) === 'id' ? 'id' : 'en';
