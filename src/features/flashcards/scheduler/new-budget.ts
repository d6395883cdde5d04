import type { CardRow } from '../../../core/data/tables/schema';

/** How many new cards may still come in. Grammar has a number of its own. */
export interface NewBudget {
  readonly cards: number;
  readonly grammar: number;
}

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
