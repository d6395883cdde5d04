import { shuffled } from '../../src/core/practice/shuffled';
import { katakanaToHiragana, withTopicHeard } from '../../src/core/text/kana';
import { kanaByChar } from '../../src/core/text/kana-table';
import { romajiOf } from '../../src/core/text/romaji-of';
import { kanaChoices, soundChoices } from '../practice/questions';
import { inTurns } from '../shared/lists-by-name';
import type { Page } from './page';
import { choiceQuestion, howToRead, type PaperQuestion } from './paper-question';

export function kanaQuestion(kana: string, page: Page): PaperQuestion {
  const entry = kanaByChar().get(kana);
  if (!entry) throw new Error(`No kana: ${kana}`);
  const { choices, correctIndex } = kanaChoices(entry);
  const question = howToRead(kana, page);
  return choiceQuestion({ question, choices: choices.map(({ romaji }) => romaji) }, correctIndex);
}

/** Of a word in kana, for who can read it and does not know it. */
export function soundQuestion(kana: string, page: Page): PaperQuestion {
  const { choices, correctIndex } = soundChoices(kana);
  const question = howToRead(kana, page);
  return choiceQuestion({ question, choices: choices.map(romajiOf) }, correctIndex);
}

/** Not こんにちは, whose は only sounds as it does to those who know the word; nor a kana that is a word. */
export const isSpelledOut = (kana: string): boolean =>
  withTopicHeard(kana) === kana && !kanaByChar().has(kana);

/** In any order, but hiragana and katakana in turns: who reads only one of them does not pass. */
export function inBothScripts(kana: readonly string[]): readonly string[] {
  const isHiragana = (one: string) => katakanaToHiragana(one) === one;
  const mixed = shuffled(kana);
  return inTurns([mixed.filter(isHiragana), mixed.filter((one) => !isHiragana(one))]);
}
