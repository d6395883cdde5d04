import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const ReviewDeck = enumeration('ReviewDeck', ['all', 'words', 'kana', 'reverse', 'grammar']);
export type ReviewDeck = OneOf<typeof ReviewDeck>;

interface KindOfCard {
  /** Where the server keeps such cards. */
  readonly scope: string;
  /** What an answer to one is sent as. */
  readonly change: string;
  /** Where the learner finds them by themselves: each kind has a deck of its own. */
  readonly deck: ReviewDeck;
  /** What makes a card that card. Its key has the values in this order. */
  readonly identity: { readonly [field: string]: typeof Number | typeof String };
}

/** A new kind of card begins here; the compiler then names the other places. */
export const cardKinds = {
  word: {
    scope: 'wordCards',
    change: 'review.word',
    deck: 'words',
    identity: { wordId: Number, direction: String },
  },
  kana: {
    scope: 'kanaCards',
    change: 'review.kana',
    deck: 'kana',
    identity: { kana: String },
  },
  grammar: {
    scope: 'grammarCards',
    change: 'review.grammar',
    deck: 'grammar',
    identity: { grammarPointId: Number },
  },
} as const satisfies { readonly [kind: string]: KindOfCard };

type CardKinds = typeof cardKinds;
export type CardKind = keyof CardKinds;
export const CardKind = enumeration('CardKind', Object.keys(cardKinds) as readonly CardKind[]);

export const cardScopes = CardKind.members.map((kind) => cardKinds[kind].scope);
export type CardScope = (typeof cardScopes)[number];
export const cardChanges = CardKind.members.map((kind) => cardKinds[kind].change);

/** Null for changes that are about no card. */
export const cardKindOfChange = (change: unknown): CardKind | null =>
  CardKind.members.find((kind) => cardKinds[kind].change === change) ?? null;

/** A card among all of a learner. */
export type CardIdentity<Kind extends CardKind = CardKind> = {
  readonly [K in Kind]: { readonly kind: K } & Values<CardKinds[K]['identity']>;
}[Kind];
type Values<Types> = {
  readonly [Field in keyof Types]: Types[Field] extends typeof Number ? number : string;
};
