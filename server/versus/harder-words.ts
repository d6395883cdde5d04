import { JlptLevel } from '../../src/core/models/jlpt-level';
import { shuffled } from '../../src/core/practice/shuffled';
import { containsKanji } from '../../src/core/text/kana';
import type { DictionaryWord, Level } from '../content/dictionary';
import { taughtLevels } from '../content/taught-levels';
import { choicesAmong, wordsByLevel } from '../practice/drill-words';
import { readingAmong, type Choices } from '../practice/questions';

type Words = ReadonlyMap<string, readonly DictionaryWord[]>;
let words: Words = new Map();

/** Reads them from the dictionary. It takes a moment, and a match that begins cannot wait. */
export async function prepareHarderWords(): Promise<void> {
  if (words.size > 0) return;
  const fits = ({ writing }: DictionaryWord) => containsKanji(writing);
  const harder = Array.from(await wordsByLevel()).filter(([level]) => !(level in taughtLevels));
  words = new Map(harder.map(([level, all]) => [level, all.filter(fits)]));
}

/** Those of a level that are not taught. */
export const harderWords = (level: JlptLevel): readonly DictionaryWord[] =>
  words.get(JlptLevel.wire[level]) ?? [];

const wordsLike = ({ level }: DictionaryWord) => words.get(level satisfies Level) ?? [];

export const harderChoices = (word: DictionaryWord): Choices<DictionaryWord> =>
  choicesAmong(word, wordsLike(word));

export const harderReadings = (word: DictionaryWord): Choices<string> =>
  readingAmong(word, shuffled(wordsLike(word)));
