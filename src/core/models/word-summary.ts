import { ifPresent, lenientReader, listOf, or } from '../records/json/readers';
import { requireText } from '../records/json/required';
import { intOrNull, intOrZero, isTrue, textOrNull } from '../records/json/values';
import { flag, int, list, optional, text } from '../records/kinds';
import { record } from '../records/record';
import { JlptLevel, parseJlptLevel } from './jlpt-level';

/** A word of the dictionary, as lists show it. */
export class WordSummary extends record('WordSummary', {
  id: int,
  expression: text,
  kana: text,
  romaji: text,
  jlptLevel: JlptLevel,
  common: flag,
  isKanaOnly: flag,
  usuallyKana: flag,
  glosses: list(text),
  freqRank: optional(int),
  primaryMeaning: optional(text),
  /** Null where the server does not say, as to a guest. */
  collected: optional(flag),
}) {}

/** An answer that holds something else in the place of a word's text cannot be trusted as a whole. */
export const wordText = or(ifPresent(requireText), '');
export const wordLevel = or(parseJlptLevel, 'n5');

export const readWordSummary = lenientReader(WordSummary, {
  id: intOrZero,
  expression: wordText,
  kana: wordText,
  romaji: wordText,
  jlptLevel: wordLevel,
  common: isTrue,
  isKanaOnly: isTrue,
  usuallyKana: isTrue,
  glosses: listOf(textOrNull),
  freqRank: intOrNull,
  primaryMeaning: ifPresent(requireText),
  collected: (collected) => (collected === undefined ? null : isTrue(collected)),
});

interface Written {
  readonly expression: string;
  readonly kana: string;
  readonly usuallyKana: boolean;
}

/** How the word is written where it stands for itself. */
export const dictionaryWordHeadword = ({ expression, kana, usuallyKana }: Written): string =>
  usuallyKana && kana !== '' ? kana : expression;

/** What stands above the headword; null where that is the reading already. */
export const headwordReading = (word: Written): string | null =>
  word.kana === dictionaryWordHeadword(word) ? null : word.kana || null;
