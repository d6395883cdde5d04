import { hiraganaForm } from '../../src/core/text/kana';
import { listed, rowsOf } from './text-tables';

/** All kana, in the order in which they are learned. In the file stands: kana | romaji, also typed as. */
export interface Kana {
  readonly kana: string;
  readonly romaji: string;
  readonly alternateRomaji: readonly string[];
  readonly script: 'hiragana' | 'katakana';
}

const hiragana = rowsOf('kana.txt').map(([kana = '', spellings]): Kana => {
  const [romaji = '', ...alternateRomaji] = listed(spellings);
  return { kana, romaji, alternateRomaji, script: 'hiragana' };
});

const inKatakana = (text: string) =>
  text.replace(/[ぁ-ゖ]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) + 0x60));

export const allKana: readonly Kana[] = [
  ...hiragana,
  ...hiragana.map((one): Kana => ({ ...one, kana: inKatakana(one.kana), script: 'katakana' })),
];

/** Sounds of words from other languages, which no card asks for. */
const borrowed =
  'ふぁ fa ふぃ fi ふぇ fe ふぉ fo てぃ ti でぃ di うぃ wi うぇ we しぇ she ちぇ che じぇ je';

const sounds = new Map([
  ...hiragana.map(({ kana, romaji }) => [kana, romaji] as const),
  ...Array.from(
    borrowed.matchAll(/(\S+) (\S+)/g),
    ([, kana = '', romaji = '']) => [kana, romaji] as const,
  ),
]);

/** As in gakkou for がっこう and koohii for コーヒー. */
export function romajiOf(reading: string): string {
  const kana = hiraganaForm(reading);
  let romaji = '';
  for (let at = 0; at < kana.length;) {
    const pair = sounds.get(kana.slice(at, at + 2));
    romaji += pair ?? sounds.get(kana.charAt(at)) ?? kana.charAt(at);
    at += pair ? 2 : 1;
  }
  return romaji.replace(/っ(.)/g, '$1$1').replace(/(.)ー/g, '$1$1').replaceAll('cch', 'tch');
}
