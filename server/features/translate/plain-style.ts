import { withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { spokenWords, type SpokenWord } from '../../japanese/spoken-words';
import { anyTokensOf, type Token } from '../../japanese/tokenizer';

/** As friends say it: 電車で行く for 電車で行きます. */
export const plainly = (text: AnnotatedText): AnnotatedText =>
  fixed
    .reduce((said, [polite, plain]) => said.replace(polite, plain), text)
    .replace(politeEnding, plainEnding);

const politeEnding = /([^。、！？\n]*?)(ま(?:す|せんでした|せん|した|しょう)|です|でした)/gu;

const fixed: readonly (readonly [polite: RegExp, plain: string])[] = [
  [/ありがとうございま(?:す|した)/g, 'ありがとう'],
  [/(?:すみません|申\[もう\]し訳\[わけ\]ありません)(?:でした)?|ごめんなさい/g, 'ごめん'],
  [/お願\[ねが\]いします/g, 'お願[ねが]い'],
  [/(?:ください|いただけ)ませんか/g, 'くれないか'],
  [/(?<=[てで])ください/g, ''],
  [/ください/g, 'ちょうだい'],
  [/でしょう/g, 'だろう'],
  [/(?<=[てで])(?=ま[すしせ])/g, 'い'],
];

/** How a verb ends after its stem, for ます, ません, ました and ましょう. */
type Endings = readonly [now: string, not: string, past: string, together: string];

/** By what ends the stem: 読み becomes 読む, 読まない, 読んだ and 読もう. */
const godan: { readonly [last: string]: Endings } = {
  い: ['う', 'わない', 'った', 'おう'],
  き: ['く', 'かない', 'いた', 'こう'],
  ぎ: ['ぐ', 'がない', 'いだ', 'ごう'],
  し: ['す', 'さない', 'した', 'そう'],
  ち: ['つ', 'たない', 'った', 'とう'],
  に: ['ぬ', 'なない', 'んだ', 'のう'],
  び: ['ぶ', 'ばない', 'んだ', 'ぼう'],
  み: ['む', 'まない', 'んだ', 'もう'],
  り: ['る', 'らない', 'った', 'ろう'],
};

function plainEnding(_: string, before: string, polite: string): string {
  const word = anyTokensOf(withoutReadings(before + polite)).findLast(isSaidPlainly);
  if (polite === 'でした') return `${before}だった`;
  if (polite === 'です') return before + (word && isAdjective(word) ? '' : 'だ');
  const [stem, [now, not, past, together]] = verbFrom(before, word);
  if (polite === 'ませんでした') return stem + not.replace(/い$/, 'かった');
  return stem + ({ ます: now, ません: not, ました: past }[polite] ?? together);
}

const isSaidPlainly = ({ baseForm }: Token) =>
  !['です', 'ます', 'ん', 'た', 'う'].includes(baseForm);

/** 高い, and what ends like it: 高くない, 行きたい, 高かった. */
const isAdjective = ({ partOfSpeech, baseForm, surface }: Token) =>
  partOfSpeech === '形容詞' || surface === 'いい' || ['ない', 'たい', 'らしい'].includes(baseForm);

function verbFrom(before: string, verb?: Token): [stem: string, Endings] {
  const { surface = '', baseForm = '' } = verb ?? {};
  const [stem, last] = [before.slice(0, -1), before.slice(-1)];
  if (baseForm === 'ある') return [stem.slice(0, -1), ['ある', 'ない', 'あった', 'あろう']];
  if (baseForm === 'する') return [stem, ['する', 'しない', 'した', 'しよう']];
  if (baseForm === '来る') return [stem.slice(0, -1), ['く]る', 'こ]ない', 'き]た', 'こ]よう']];
  if (baseForm === 'くる') return [stem, ['くる', 'こない', 'きた', 'こよう']];
  // 足り is one of 足りる, as nobody says 足る.
  if (baseForm === `${surface}る` || baseForm === '足る')
    return [before, ['る', 'ない', 'た', 'よう']];
  const [now, not, past, together] = godan[last] ?? ['', '', '', ''];
  return [stem, [now, not, /[行い]く$/.test(baseForm) ? 'った' : past, together]];
}

const isPolite = (sentence: string): boolean =>
  /で(?:す|した|しょう)|ま[すしせ]|(?:くだ|下)さい|ごめんなさい/.test(sentence);

const sentencesIn = (text: string) =>
  text.split(/[。.！!？?\n]/).filter((sentence) => sentence.trim() !== '');

export const hasPoliteSentence = (text: string): boolean => sentencesIn(text).some(isPolite);
export const hasPlainSentence = (text: string): boolean => !sentencesIn(text).every(isPolite);

/** How a sentence ends, from its last word on: 行きます。 */
export function endingOf(sentence: AnnotatedText): string {
  const words = spokenWords(sentence);
  const isOwn = ({ token }: SpokenWord) =>
    !['助詞', '助動詞', '記号'].includes(token.partOfSpeech) &&
    !['非自立', '接尾'].includes(token.partOfSpeechSubcategory1);
  let start = words.findLastIndex(isOwn);
  const textOf = (from: number, to?: number) =>
    words
      .slice(from, to)
      .map(({ text }) => text)
      .join('');
  if (['では', 'ことが'].includes(textOf(start - 2, start))) start -= 3;
  while (words[start - 1]?.token.partOfSpeech === '動詞') start--;
  return textOf(start);
}
