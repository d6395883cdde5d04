import { cardKinds } from '../../src/core/models/card-kinds';
import { isoText, type Time } from '../../src/core/records/time';
import { utcDayWindow } from '../../src/core/records/utc-day';
import { budgetBeside, type NewBudget } from '../../src/features/flashcards/scheduler/new-budget';
import { isDue, isNew, type Card } from './cards';
import type { Study } from './study';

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
  const started = countStarted(study, now);
  const newLeft = budgetBeside(reviews.length, {
    cards: Math.max(newPerDay.cards - started.cards, 0),
    grammar: Math.max(newPerDay.grammar - started.grammar, 0),
  });
  const isGrammar = ({ kind }: Card) => kind === 'grammar';
  const cards = [
    ...reviews,
    ...unseen.filter((card) => !isGrammar(card)).slice(0, newLeft.cards),
    ...unseen.filter(isGrammar).slice(0, newLeft.grammar),
  ];
  return { cards, newLeft };
}

/** The cards that were seen today for the first time. */
function countStarted({ reviews }: Study, now: Time): NewBudget {
  const today = isoText(utcDayWindow(now).start);
  const started = reviews.filter(
    ({ occurredAt, before }) => occurredAt >= today && before?.state === 'new',
  );
  const grammar = started.filter(({ scope }) => scope === cardKinds.grammar.scope).length;
  return { cards: started.length - grammar, grammar };
}
