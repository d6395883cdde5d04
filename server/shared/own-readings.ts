import { normalizeAnswer } from '../../src/core/text/word-answer';
import type { AnnotatedText } from '../content/text-tables';
import { allWords } from '../content/words';

/** Of numbers and 何 the sentence decides how they are read. */
const choices = [
  { writing: '日本', kana: 'にほん', readings: ['にっぽん'] },
  ...allWords.filter(
    ({ writing, readings, wordClass }) =>
      readings.length > 1 && wordClass !== 'num' && /^(?!何)\p{Script=Han}+$/u.test(writing),
  ),
];

/** The text with the readings that a learner has typed, where a word has several: 明日 as あす. */
export function asReadBy(typed: string, text: AnnotatedText): AnnotatedText {
  const sound = normalizeAnswer(typed);
  const isTyped = (kana: string) => sound.includes(normalizeAnswer(kana));
  return choices.reduce((read, { writing, kana, readings }) => {
    const chosen = isTyped(kana) ? kana : (readings.find(isTyped) ?? kana);
    return read.replaceAll(`${writing}[${kana}]`, `${writing}[${chosen}]`);
  }, text);
}
