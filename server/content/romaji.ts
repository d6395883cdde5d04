import { hiraganaForm } from '../../src/core/text/kana';
import { allKana } from './kana';

/** Sounds of words from other languages, which no card asks for. */
const borrowed =
  'ふぁ fa ふぃ fi ふぇ fe ふぉ fo てぃ ti でぃ di うぃ wi うぇ we しぇ she ちぇ che じぇ je';

const romajiByKana = new Map([
  ...allKana.map(({ kana, romaji }) => [kana, romaji] as const),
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
    const pair = romajiByKana.get(kana.slice(at, at + 2));
    romaji += pair ?? romajiByKana.get(kana.charAt(at)) ?? kana.charAt(at);
    at += pair ? 2 : 1;
  }
  return romaji.replace(/っ(.)/g, '$1$1').replace(/(.)ー/g, '$1$1').replaceAll('cch', 'tch');
}
