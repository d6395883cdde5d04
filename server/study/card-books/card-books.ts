import type { UiLocale } from '../../../src/core/models/account';
import type { CardKind } from '../../../src/core/models/card-kinds';
import type { Card } from '../cards';
import type { CardBook, CardName, ToldContent } from './card-book';
import { grammarBook } from './grammar-cards';
import { kanaBook } from './kana-cards';
import { wordBook } from './word-cards';

/** Of cards whose turn comes at the same time, those of the first book come first. */
export const cardBooks: Readonly<Record<CardKind, CardBook>> = {
  kana: kanaBook,
  word: wordBook,
  grammar: grammarBook,
};

/** `place` counts among the cards of its kind. */
export interface SuppliedCard extends CardName {
  readonly place: number;
}

/** All of levels N5 and N4, each kind in its order, and mixed as a day brings them. */
export const allCards: readonly SuppliedCard[] = Object.values(cardBooks)
  .flatMap(({ cards }) => cards.map((card, place) => ({ ...card, place })))
  .sort((a, b) => a.place / cardBooks[a.kind].pace - b.place / cardBooks[b.kind].pace);

/** What a card shows. Null for one that is not in our books. */
export async function contentOf(
  { kind, data }: Card,
  locale: UiLocale,
): Promise<ToldContent | null> {
  const content = await cardBooks[kind].contentOf(data, locale);
  return content ? { cardType: kind, ...content } : null;
}
