/*
 * Pairs each kind of card with its look; the mapped type rejects a missing kind or a look made for
 * other content.
 */
import type { CardKind } from '../../../core/models/card-kinds';
import type { CardContent } from './card-content';
import type { CardLook } from './card-look';
import { grammarLook } from './grammar-look';
import { kanaLook } from './kana-look';
import { wordLook } from './word-look';

export const cardLooks: {
  readonly [Kind in CardKind]: CardLook<Extract<CardContent, { readonly kind: Kind }>>;
} = {
  word: wordLook,
  kana: kanaLook,
  grammar: grammarLook,
};
