import { withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { anyTokensOf } from '../../content/tokenizer';

export const hasPlainSentence = (text: string): boolean =>
  text
    .split(/[。.！!？?\n]/)
    .some(
      (one) => one.trim() !== '' && !/です|でした|でしょう|ま[すしせ]|ください|下さい/.test(one),
    );

/** To whom one says いらっしゃいます nobody speaks as to a friend. */
export const isToTeacher = (text: AnnotatedText): boolean => /いらっしゃ|参\[/.test(text);

/** As friends say it: 電車で行く for 電車で行きます. */
export const plainly = (text: AnnotatedText): AnnotatedText =>
  text
    .replace(/ありがとうございます/g, 'ありがとう')
    .replace(/([^。、！？\n]*?)ま(す|せんでした|せん|した|しょう)か?/gu, plainVerb)
    .replace(/(?<=[てで])ください/g, '')
    .replace(/(?<=[いた])ですか?/g, '')
    .replace(/(?<!ん)でした/g, 'だった')
    .replace(/ですか/g, '')
    .replace(/です/g, 'だ');

/** By what ends the stem: 読み, 読む, 読まない, 読もう and 読んだ. */
const godan: { readonly [last: string]: string } = {
  い: 'うわおった',
  き: 'くかこいた',
  ぎ: 'ぐがごいだ',
  し: 'すさそした',
  ち: 'つたとった',
  に: 'ぬなのんだ',
  び: 'ぶばぼんだ',
  み: 'むまもんだ',
  り: 'るらろった',
};

function plainVerb(all: string, before: string, polite: string): string {
  if (before.endsWith('すみ')) return all;
  const verb = anyTokensOf(`${withoutReadings(before)}ます`).findLast(
    ({ partOfSpeech }) => partOfSpeech === '動詞',
  );
  const { surface = '', baseForm = '' } = verb ?? {};
  const said = (now: string, not: string, past: string, together: string): string =>
    ({
      す: now,
      せん: not,
      せんでした: not.replace(/い$/, 'かった'),
      した: past,
      しょう: together,
    })[polite] ?? '';
  const stem = before.slice(0, -1);
  if (baseForm === 'ある') return before.slice(0, -2) + said('ある', 'ない', 'あった', 'あろう');
  if (baseForm === 'する') return stem + said('する', 'しない', 'した', 'しよう');
  if (baseForm === '来る')
    return before.slice(0, -2) + said('く]る', 'こ]ない', 'き]た', 'こ]よう');
  if (baseForm === `${surface}る`) return before + said('る', 'ない', 'た', 'よう');
  const [u, a, o, ...past] = godan[before.slice(-1)] ?? '';
  if (!u) return all;
  const ta = /行く|いく/.test(baseForm) ? 'った' : past.join('');
  return stem + said(u, `${a}ない`, ta, `${o}う`);
}
