import type { CardCount } from '../../../core/data/stores/cards-to-study';
import type { CardRow } from '../../../core/data/tables/schema';
import { CardKind, cardKinds, type ReviewDeck } from '../../../core/models/card-kinds';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { belongsTo, deckFilters, decks, scheduledFilter } from '../data/review-decks';
import type { ReviewLine } from '../data/review-line';
import { newPerDay, todaysNewCards } from '../data/todays-new-cards';
import { budgetBeside, newCardsPerDay, type NewBudget } from '../scheduler/new-budget';
import { allowanceAt, DeckCounts, FlashcardHub } from './flashcard-hub';

/** What a device counts by itself, by the server's rules. */
export async function countOwnHub(line: ReviewLine, now: Time): Promise<FlashcardHub> {
  const { store, ownerId, contents } = line;
  const counts = await store.countCards(ownerId, now);
  const reverseEnabled = await contents.loadReverseEnabled();
  const reviewsDue = counts
    .filter(({ direction }) => reverseEnabled || direction !== 'en_to_jp')
    .reduce((sum, { due, newDue }) => sum + due - newDue, 0);
  const { start: today } = utcDayWindow(now);
  const pace = (await contents.loadPace()) ?? newPerDay.cards;
  const perDay = newCardsPerDay(pace, await store.countTaughtCards(ownerId, today));
  const left = budgetBeside(reviewsDue, await countNewLeft(line, today, perDay));
  const unseen = await todaysNewCards(line, left, reverseEnabled);
  const own = new FlashcardHub({
    decks: new Map(decks.map((deck) => [deck, deckCounts(deck, counts, unseen)])),
    newCardAllowance: allowanceAt(now, perDay, left.cards),
    grammarAllowance: allowanceAt(now, newPerDay.grammar, left.grammar),
    nextDueAt: await store.findNextDue(ownerId, now, scheduledFilter('all', reverseEnabled)),
    reverseEnabled,
  });
  return own.copy({ missing: await findMissing(line, own) });
}

async function countNewLeft(
  { store, ownerId }: ReviewLine,
  today: Time,
  perDay: number,
): Promise<NewBudget> {
  const all = await store.countCardsStartedSince(ownerId, today);
  const grammar = await store.countCardsStartedSince(ownerId, today, deckFilters.grammar);
  return {
    cards: Math.max(perDay - (all - grammar), 0),
    grammar: Math.max(newPerDay.grammar - grammar, 0),
  };
}

/** What only lies ready for later days counts nowhere. */
function deckCounts(
  deck: ReviewDeck,
  counts: readonly CardCount[],
  todaysNew: readonly CardRow[],
): DeckCounts {
  const own = counts.filter((cards) => belongsTo(deck, cards));
  const sum = (field: 'due' | 'newDue' | 'newAvailable' | 'total') =>
    own.reduce((total, cards) => total + cards[field], 0);
  const unseen = todaysNew.filter((card) => belongsTo(deck, card));
  const ready = unseen.filter(({ source }) => source === 'supply');
  return new DeckCounts({
    due: sum('due') - sum('newDue') + unseen.length,
    newAvailable: sum('newAvailable') + ready.length,
    total: sum('total') + ready.length,
  });
}

/** The decks whose cards are not here. On a new device some are there before others. */
async function findMissing(
  { store, ownerId }: ReviewLine,
  own: FlashcardHub,
): Promise<ReadonlySet<ReviewDeck>> {
  if (!hasCards(own)) return new Set(decks);
  const complete: CardKind[] = [];
  for (const kind of CardKind.members) {
    const cursor = await store.readSyncCursor(ownerId, cardKinds[kind].scope);
    if (cursor?.hasMore === false) complete.push(kind);
  }
  const isMissing = (deck: ReviewDeck) =>
    !own.decks.get(deck)?.total && !complete.some((kind) => kind === deckFilters[deck].kind);
  return new Set(decks.filter(isMissing));
}

export const hasCards = ({ decks }: FlashcardHub): boolean =>
  [...decks.values()].some(({ due, total }) => due + total > 0);
