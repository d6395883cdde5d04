import { isKanaOnly } from '../../src/core/text/kana';
import type { DictionaryWord } from '../content/dictionary';
import { anyTokensOf, type Token } from './tokenizer';

/** How verbs change: the row of their last kana, what it becomes before て, and for which ends; the first that fits. */
export const godanRows: readonly (readonly [row: string, te: string, end: string])[] = [
  ['かきくけこ', 'って', '(?<=い|行)く'],
  ['らいるれろ', 'って', '(?<=しゃ|なさ|くださ|ござ)る'],
  ['わいうえお', 'って', 'う'],
  ['かきくけこ', 'いて', 'く'],
  ['がぎぐげご', 'いで', 'ぐ'],
  ['さしすせそ', 'して', 'す'],
  ['たちつてと', 'って', 'つ'],
  ['なにぬねの', 'んで', 'ぬ'],
  ['ばびぶべぼ', 'んで', 'ぶ'],
  ['まみむめも', 'んで', 'む'],
  ['らりるれろ', 'って', 'る'],
];

/** 読む for 読める, and 待つ for the 待たす of 待たされる. */
export const plainVerb = (name: string): string =>
  name
    .replace(/([えけげせてねべめれ])る$/, (_, kana: string) => inRowOfU(kana, 'えけげせてねべめれ'))
    .replace(/([わかがさたなばまら])す$/, (_, kana: string) =>
      inRowOfU(kana, 'わかがさたなばまら'),
    );
const inRowOfU = (kana: string, row: string) => 'うくぐすつぬぶむる'.charAt(row.indexOf(kana));

/** 待つ for 待ち, 出かける for 出かけ, and 乗り換える for 乗り換え. */
export function verbBehind(noun: string): string {
  if (!/\p{Script=Han}[ぁ-ん]{1,2}$/u.test(noun)) return noun;
  const [verb] = anyTokensOf(`${noun}ます`);
  return verb?.partOfSpeech === '動詞' ? verb.baseForm : noun;
}

/** Who writes いきたい or かって in kana means the verb that comes first: 行く, and neither 生きる nor 刈る. */
export function firstVerbLike(
  { surface, partOfSpeech }: Token,
  named: (name: string) => readonly DictionaryWord[],
): DictionaryWord | undefined {
  if (partOfSpeech !== '動詞') return undefined;
  const [stem, last] = [surface.slice(0, -1), surface.slice(-1)];
  const names = [`${surface}る`, ...Array.from(lastOf[last] ?? '', (end) => stem + end)];
  const verbs = names.flatMap(named).filter(({ taught }) => taught?.wordClass.startsWith('v'));
  // 足り is one of 足りる, as nobody says 足る.
  return verbs.find(({ level }) => level === 'N5' || !isKanaOnly(surface));
}

/** In what a verb may end whose stem ends so. */
const lastOf: { readonly [kana: string]: string } = {
  っ: 'うつる',
  ん: 'むぶぬ',
  い: 'くぐう',
  き: 'く',
  ぎ: 'ぐ',
  し: 'す',
  ち: 'つ',
  に: 'ぬ',
  び: 'ぶ',
  み: 'む',
  り: 'る',
};
