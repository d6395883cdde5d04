import type { CardFilter } from '../../../core/data/stores/card-conditions';
import type { CardCount } from '../../../core/data/stores/cards-to-study';
import { CardKind, cardKinds, ReviewDeck } from '../../../core/models/card-kinds';

/** Those that lie side by side, in this order. */
export const decks = ReviewDeck.members.filter((deck) => deck !== 'all');

type OwnDeck = (typeof cardKinds)[CardKind]['deck'];

/** A value for each kind of card, under the deck that is its own. */
export const byOwnDeck = <T>(valueOf: (kind: CardKind) => T) =>
  Object.fromEntries(
    CardKind.members.map((kind) => [cardKinds[kind].deck, valueOf(kind)]),
  ) as Readonly<Record<OwnDeck, T>>;

const recognise = ['jp_to_en'];
const recall = ['en_to_jp'];

/** Which cards belong to a deck. */
export const deckFilters: Readonly<Record<ReviewDeck, CardFilter>> = {
  ...byOwnDeck((kind) => ({ kind, directions: recognise })),
  all: {},
  reverse: { kind: 'word', directions: recall },
};

/** The same for a scheduled session: reverse cards come among the others only when they are wanted. */
export const scheduledFilter = (deck: ReviewDeck, includeReverse: boolean): CardFilter =>
  deck === 'all' && !includeReverse ? { directions: recognise } : deckFilters[deck];

export function belongsTo(deck: ReviewDeck, card: Pick<CardCount, 'kind' | 'direction'>): boolean {
  const { kind = card.kind, directions } = deckFilters[deck];
  const isWanted = card.direction === null || !directions || directions.includes(card.direction);
  return kind === card.kind && isWanted;
}

/** Only what the learner can take up again: a word in their collection, grammar on its page. */
export const canBePaused = (card: Pick<CardCount, 'kind' | 'direction'>): boolean =>
  belongsTo('words', card) || belongsTo('grammar', card);
