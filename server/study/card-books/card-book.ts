import { cardEntityKey } from '../../../src/core/data/stores/card-identity';
import type { UiLocale } from '../../../src/core/models/account';
import type { CardIdentity, CardKind } from '../../../src/core/models/card-kinds';
import type { CardContent } from '../../../src/features/flashcards/kinds/card-content';
import type { Json, Told } from '../../shared/reply';

/** What a card shows. The device reads much of a grammar point from its `point`. */
export type ToldContent = Told<CardContent, 'cardType' | 'point'>;

/** A card that anybody may get. */
export interface CardName {
  readonly kind: CardKind;
  readonly id: string;
  readonly identity: Json;
}

export function cardNamed(card: CardIdentity): CardName {
  const { kind, ...identity } = card;
  return { kind, id: cardEntityKey(card), identity };
}

/** All that the server knows of a kind of card. `data` is a learner's card, as it is stored. */
export interface CardBook {
  /** In the order in which they are taught. */
  readonly cards: readonly CardName[];
  /** How many of them belong between the others of a day. */
  readonly pace: number;
  /**
   * For learners with a past: how many cards they have, how many days ago the first one came, and how
   * many came a day.
   */
  readonly past: { readonly cards: number; readonly since: number; readonly perDay: number };
  /** Null for a card that belongs to no level. */
  readonly levelOf: (data: Json) => string | null | Promise<string | null>;
  /** What a card shows. Nothing for one that is not in the book. */
  readonly contentOf: (
    data: Json,
    locale: UiLocale,
  ) => ToldContent | null | undefined | Promise<ToldContent | null>;
  /** How the statistics name what a card is about, as in vocab:水. Null where they leave it out. */
  readonly pointKeyOf: (data: Json, locale: UiLocale) => string | null;
}
