import { normalizeAnswer } from '../../src/core/text/word-answer';
import { piecesOf, type AnnotatedText } from '../content/text-tables';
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
  const sounds = piecesOf(text).map(({ reading = '' }) => normalizeAnswer(reading));
  // Who types にほんご has read 日本語, and not 日本.
  const isTyped = (kana: string) => {
    const own = normalizeAnswer(kana);
    const longer = sounds.filter((one) => one !== own && one.includes(own));
    return longer.reduce((rest, one) => rest.replaceAll(one, ' '), sound).includes(own);
  };
  return choices.reduce((read, { writing, kana, readings }) => {
    const word = `${writing}[${kana}]`;
    if (!read.includes(word)) return read;
    const chosen = isTyped(kana) ? kana : (readings.find(isTyped) ?? kana);
    return read.replaceAll(word, `${writing}[${chosen}]`);
  }, text);
}
