import { cardKinds } from '../../src/core/models/card-kinds';
import { isoText, type Time } from '../../src/core/records/time';
import { utcDayWindow } from '../../src/core/records/utc-day';
import {
  budgetBeside,
  newCardsPerDay,
  type NewBudget,
} from '../../src/features/flashcards/scheduler/new-budget';
import type { Json } from '../shared/reply';
import { cardsToCount, isDue, isNew, type Card } from './cards';
import type { Study, TakenReview } from './study';

export interface TodaysCards {
  readonly cards: readonly Card[];
  /** How many new ones may still come. */
  readonly newLeft: NewBudget;
}

/** Of all cards those to be studied today. The new ones are the same, whichever deck is opened. */
export function todaysCards(
  study: Study,
  all: readonly Card[],
  newPerDay: NewBudget,
  now: Time,
): TodaysCards {
  const due = all.filter((card) => isDue(card, isoText(now)));
  const [unseen, reviews] = [due.filter(isNew), due.filter((card) => !isNew(card))];
  const started = startedToday(study, now);
  const grammar = started.filter(isOfGrammar).length;
  const newLeft = budgetBeside(reviews.length, {
    cards: Math.max(newPerDay.cards - (started.length - grammar), 0),
    grammar: Math.max(newPerDay.grammar - grammar, 0),
  });
  const cards = [
    ...reviews,
    ...unseen.filter((card) => !isGrammar(card)).slice(0, newLeft.cards),
    ...unseen.filter(isGrammar).slice(0, newLeft.grammar),
  ];
  return { cards, newLeft };
}

/** It does not change while the learner studies, only with another lesson. Grammar has a number of its own. */
export function newPerDayOf(study: Study, pace: number, now: Time): NewBudget {
  const isTaught = (card: Json | null) => card?.source === 'lesson';
  const waiting = cardsToCount(study).filter(
    (card) => isNew(card) && !isGrammar(card) && isTaught(card.data),
  );
  const started = startedToday(study, now).filter(
    (review) => !isOfGrammar(review) && isTaught(review.before),
  );
  return { cards: newCardsPerDay(pace, waiting.length + started.length), grammar: 5 };
}

const isGrammar = ({ kind }: Card) => kind === 'grammar';
const isOfGrammar = ({ scope }: TakenReview) => scope === cardKinds.grammar.scope;

/** The cards that were seen today for the first time. */
function startedToday({ reviews }: Study, now: Time): readonly TakenReview[] {
  const today = isoText(utcDayWindow(now).start);
  return reviews.filter(({ occurredAt, before }) => occurredAt >= today && before?.state === 'new');
}
