import type { CardCount, CardFilter } from '../../../core/data/stores/study-store';
import { CardKind, type ReviewDeck, cardKinds } from '../../../core/models/card-kinds';

const recognise = ['jp_to_en'];
const recall = ['en_to_jp'];

/** Which cards belong to a deck. */
export const deckFilters: Readonly<Record<ReviewDeck, CardFilter>> = {
  all: {},
  words: ownCards('words'),
  kana: ownCards('kana'),
  reverse: { kind: 'word', directions: recall },
  grammar: ownCards('grammar'),
};

function ownCards(deck: ReviewDeck): CardFilter {
  const kind = CardKind.members.find((one) => cardKinds[one].deck === deck);
  if (!kind) throw new Error(`No cards belong to ${deck}.`);
  return { kind, directions: recognise };
}

/** The same for a scheduled session: reverse cards come among the others only when they are wanted. */
export const scheduledFilter = (deck: ReviewDeck, includeReverse: boolean): CardFilter =>
  deck === 'all' && !includeReverse ? { directions: recognise } : deckFilters[deck];

export function belongsTo(deck: ReviewDeck, card: Pick<CardCount, 'kind' | 'direction'>): boolean {
  const { kind = card.kind, directions } = deckFilters[deck];
  const isWanted = card.direction === null || !directions || directions.includes(card.direction);
  return kind === card.kind && isWanted;
}
