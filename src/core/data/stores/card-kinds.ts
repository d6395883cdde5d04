import type { ReviewDeck } from '../../models/flashcards';
import { CardKind, type SyncMutationKind, type SyncScope } from '../../models/sync';
import { requireInt, requireText } from '../../records/json/required';
import type { CardRow } from '../tables/schema';

type IdentityField = 'wordId' | 'direction' | 'kana' | 'grammarPointId';

interface KindOfCard {
  /** Where the server keeps such cards. */
  readonly scope: SyncScope;
  /** What an answer to one is sent as. */
  readonly change: SyncMutationKind;
  /** Where the learner finds them by themselves. */
  readonly deck: ReviewDeck;
  /** The columns that make a card that card, and how the server's values for them are read. */
  readonly identity: {
    readonly [Field in IdentityField]?: (value: unknown, key: string) => CardRow[Field];
  };
}

/** A new kind of card begins here; the compiler then names the other places. */
export const cardKinds: Readonly<Record<CardKind, KindOfCard>> = {
  word: {
    scope: 'wordCards',
    change: 'reviewWord',
    deck: 'words',
    identity: { wordId: requireInt, direction: requireText },
  },
  kana: {
    scope: 'kanaCards',
    change: 'reviewKana',
    deck: 'kana',
    identity: { kana: requireText },
  },
  grammar: {
    scope: 'grammarCards',
    change: 'reviewGrammar',
    deck: 'grammar',
    identity: { grammarPointId: requireInt },
  },
};

export const cardScopes: readonly SyncScope[] = CardKind.members.map(
  (kind) => cardKinds[kind].scope,
);

/** Null for changes that are about no card. */
export const cardKindOfChange = (change: SyncMutationKind | null): CardKind | null =>
  CardKind.members.find((kind) => cardKinds[kind].change === change) ?? null;
