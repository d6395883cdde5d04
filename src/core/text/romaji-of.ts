import { katakanaToHiragana, withTopicHeard } from './kana';
import { kanaTable } from './kana-table';
import { once } from './once';
import { borrowedSounds } from './romaji';

/** What the kana chart leaves out, or writes otherwise than it sounds. */
const heard = 'ぢ ji づ zu を o てぃ ti でぃ di';

const romajiByKana = once(
  () =>
    new Map([
      ...kanaTable().map(({ kana, romaji }) => [kana, romaji] as const),
      ...Object.entries(borrowedSounds),
      ...Array.from(
        heard.matchAll(/(\S+) (\S+)/g),
        ([, kana = '', romaji = '']) => [kana, romaji] as const,
      ),
    ]),
);

/** As in gakkou for がっこう, koohii for コーヒー, kin'en for きんえん and konnichiwa for こんにちは. */
export function romajiOf(reading: string): string {
  const kana = withTopicHeard(katakanaToHiragana(reading)).replace(
    /ん(?=[あいうえおやゆよ])/g,
    "ん'",
  );
  const sounds = romajiByKana();
  let romaji = '';
  for (let at = 0; at < kana.length;) {
    const pair = sounds.get(kana.slice(at, at + 2));
    romaji += pair ?? sounds.get(kana.charAt(at)) ?? kana.charAt(at);
    at += pair ? 2 : 1;
  }
  return romaji.replace(/っ(.)/g, '$1$1').replace(/(.)ー/g, '$1$1').replaceAll('cch', 'tch');
}
