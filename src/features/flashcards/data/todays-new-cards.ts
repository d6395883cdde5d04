import type { CardRow } from '../../../core/data/tables/schema';
import { newCardGate, totalOf, type NewBudget } from '../scheduler/new-budget';
import { scheduledFilter } from './review-decks';
import type { ReviewLine } from './review-line';

/** How many new cards a day brings when the server does not say. */
export const newPerDay: NewBudget = { cards: 20, grammar: 5 };

/** More than a day brings, as those of grammar may stand behind many others. */
const mostCandidates = 240;

/** The new cards that may still come in today. They are the same, whichever deck is opened. */
export async function todaysNewCards(
  { store, ownerId, now }: ReviewLine,
  budget: NewBudget,
  includeReverse: boolean,
  keys?: readonly string[],
): Promise<readonly CardRow[]> {
  if (totalOf(budget) === 0) return [];
  const filter = { ...scheduledFilter('all', includeReverse), isNew: true, ...(keys && { keys }) };
  const unseen = await store.selectDueCards(ownerId, now(), mostCandidates, filter);
  return unseen.filter(newCardGate(budget));
}
