import { itemsIn } from '../content/text-tables';
import { wordNamed } from '../content/word-names';
import type { CardName } from '../study/card-books/card-book';
import { grammarCard } from '../study/card-books/grammar-cards';
import { kanaCard } from '../study/card-books/kana-cards';
import { wordCard } from '../study/card-books/word-cards';
import type { BlockText } from './lesson-text';
import type { Lesson } from './outline';
import { kanaIn } from './script-blocks';

/** What a step teaches, as cards. The grammar comes with the pattern sentences, or else at the end. */
export function cardsOfStep({ steps, grammar }: Lesson, step: number): readonly CardName[] {
  const pattern = steps.findIndex(({ phase }) => phase === 'bunkei');
  const grammarStep = pattern < 0 ? steps.length - 1 : pattern;
  const cards = steps[step]?.blocks.flatMap(cardsOfBlock) ?? [];
  return step === grammarStep ? [...cards, ...grammar.map(grammarCard)] : cards;
}

function cardsOfBlock({ type, columns }: BlockText): readonly CardName[] {
  if (type === 'kana_chart') return kanaIn(columns[0]).map(kanaCard);
  if (type !== 'vocabulary_list') return [];
  return itemsIn(columns[2]).map((name) => wordCard(wordNamed(name)));
}
