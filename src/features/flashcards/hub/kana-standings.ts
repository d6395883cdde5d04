import { provider } from '../../../core/account/provider';
import { kanaTable } from '../../../core/text/kana-table';
import { deckFilters } from '../data/review-decks';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import { todaysNewCards } from '../data/todays-new-cards';
import { unlessStoreFails } from '../data/unless-store-fails';
import type { FlashcardHub } from './flashcard-hub';
import { reviewHubControllerProvider } from './review-hub-controller';

/** How a learner stands with one kana. The new ones of today are due as well; here they are new. */
type KanaStanding = 'due' | 'known' | 'new';

type KanaStandings = ReadonlyMap<string, KanaStanding>;

/** By kana, without those that only lie ready for days to come. Null until they are known. */
export const kanaStandings = provider<KanaStandings | null>('kanaStandings', (ref) => {
  const line = ref.watch(reviewLineProvider);
  // Not its figures: they may be the same before and after the cards have come to this device.
  const isCounted = ref.watch(reviewHubControllerProvider, ({ isLoading }) => !isLoading);
  const isComplete = ref.watch(reviewHubControllerProvider, ({ isFetching }) => !isFetching);
  if (isCounted) {
    const { hub } = ref.read(reviewHubControllerProvider);
    void unlessStoreFails(standingsOf(line, hub)).then((found) => {
      if (found && (isComplete || found.size > 0)) ref.set(found);
    });
  }
  return (ref.state ?? null) as KanaStandings | null;
});

async function standingsOf(
  line: ReviewLine,
  { newCardAllowance, grammarAllowance, reverseEnabled }: FlashcardHub,
): Promise<KanaStandings> {
  const { store, ownerId, now } = line;
  const budget = {
    cards: newCardAllowance?.remainingToday ?? 0,
    grammar: grammarAllowance?.remainingToday ?? 0,
  };
  const begun = { ...deckFilters.kana, isNew: false };
  const [cards, reviews, unseen] = await Promise.all([
    store.selectCards(ownerId, deckFilters.kana),
    store.selectDueCards(ownerId, now(), kanaTable().length, begun),
    todaysNewCards(line, budget, reverseEnabled),
  ]);
  const own = cards.filter(({ state, source }) => state !== 'new_' || source !== 'supply');
  return new Map([
    ...own.map(({ kana, state }) => [kana ?? '', state === 'new_' ? 'new' : 'known'] as const),
    ...reviews.map(({ kana }) => [kana ?? '', 'due'] as const),
    ...unseen.map(({ kana }) => [kana ?? '', 'new'] as const),
  ]);
}
