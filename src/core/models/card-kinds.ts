import { enumeration } from '../records/enumeration';
import { requireInt, requireText } from '../records/json/required';
import type { OneOf } from '../records/kinds';

export const ReviewDeck = enumeration('ReviewDeck', ['all', 'words', 'kana', 'reverse', 'grammar']);
export type ReviewDeck = OneOf<typeof ReviewDeck>;

/** A part of what makes a card that card: as the server sends it, and as it stands in the card's key. */
interface IdentityPart {
  readonly read: (value: unknown, field: string) => string | number;
  readonly fromKey: (text: string) => string | number;
}
const number = { read: requireInt, fromKey: Number } satisfies IdentityPart;
const text = { read: requireText, fromKey: String } satisfies IdentityPart;

interface KindOfCard {
  /** Where the server keeps such cards. */
  readonly scope: string;
  /** What an answer to one is sent as. */
  readonly change: string;
  /** Where the learner finds them by themselves. */
  readonly deck: ReviewDeck;
  /** In the order in which the card's key has them. */
  readonly identity: { readonly [field: string]: IdentityPart };
}

/** A new kind of card begins here; the compiler then names the other places. */
export const cardKinds = {
  word: {
    scope: 'wordCards',
    change: 'review.word',
    deck: 'words',
    identity: { wordId: number, direction: text },
  },
  kana: {
    scope: 'kanaCards',
    change: 'review.kana',
    deck: 'kana',
    identity: { kana: text },
  },
  grammar: {
    scope: 'grammarCards',
    change: 'review.grammar',
    deck: 'grammar',
    identity: { grammarPointId: number },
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

/** What makes a card that card, among all of a learner. */
export type CardIdentity<Kind extends CardKind = CardKind> = {
  readonly [K in Kind]: { readonly kind: K } & {
    readonly [Field in keyof CardKinds[K]['identity']]: PartOf<CardKinds[K]['identity'][Field]>;
  };
}[Kind];
type PartOf<P> = P extends { readonly read: (...given: never[]) => infer T } ? T : never;
