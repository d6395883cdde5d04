import type { CardRow } from '../../../core/data/tables/schema';

/** How many new cards may still come in. Grammar has a number of its own. */
export interface NewBudget {
  readonly cards: number;
  readonly grammar: number;
}

/** So many days what a lesson has taught may wait; behind the letters of later lessons it is about a week. */
const longestWait = 3;
/** More than that nobody should learn who has not asked for it. */
const mostForLessons = 20;

/**
 * How many new cards a day brings. What lessons have taught comes back soon, also for those who begin
 * gently. `taught`: those that waited this morning, and those of today.
 */
export const newCardsPerDay = (pace: number, taught: number): number =>
  Math.max(pace, Math.min(Math.ceil(taught / longestWait), mostForLessons));

/** While more reviews than that are waiting, they come first. */
export const mostBesideNew = 100;

export const budgetBeside = (reviewsDue: number, budget: NewBudget): NewBudget =>
  reviewsDue > mostBesideNew ? { cards: 0, grammar: 0 } : budget;

export const totalOf = ({ cards, grammar }: NewBudget): number => cards + grammar;

/** Lets new cards pass as long as the budget lasts, and all others always. */
export function newCardGate(budget: NewBudget): (card: CardRow) => boolean {
  const left = { ...budget };
  return ({ kind, state }) => state !== 'new_' || left[kind === 'grammar' ? kind : 'cards']-- > 0;
}
