import type { CardCount, CardFilter } from '../../../core/data/stores/study-store';
import type { ReviewDeck } from '../../../core/models/flashcards';

const recognise = ['jp_to_en'];
const recall = ['en_to_jp'];

/** Which cards belong to a deck. */
export const deckFilters: Readonly<Record<ReviewDeck, CardFilter>> = {
  all: {},
  words: { kind: 'word', directions: recognise },
  kana: { kind: 'kana' },
  reverse: { kind: 'word', directions: recall },
  grammar: { kind: 'grammar' },
};

/** The same for a scheduled session: reverse cards come among the others only when they are wanted. */
export const scheduledFilter = (deck: ReviewDeck, includeReverse: boolean): CardFilter =>
  deck === 'all' && !includeReverse ? { directions: recognise } : deckFilters[deck];

export function belongsTo(deck: ReviewDeck, card: Pick<CardCount, 'kind' | 'direction'>): boolean {
  const { kind = card.kind, directions } = deckFilters[deck];
  return kind === card.kind && (!directions || directions.includes(card.direction ?? ''));
}
