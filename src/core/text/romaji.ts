import { kanaTable } from './kana-table';
import { once } from './once';

/** Small kana are typed with an x or an l before them. */
const smallKana =
  'a ぁ, i ぃ, u ぅ, e ぇ, o ぉ, ya ゃ, yu ゅ, yo ょ, tsu っ, tu っ, wa ゎ, ka ゕ, ke ゖ';

/** What only borrowed words have, as it is shown and typed. */
export const borrowedSounds = {
  ふぁ: 'fa',
  ふぃ: 'fi',
  ふぇ: 'fe',
  ふぉ: 'fo',
  うぃ: 'wi',
  うぇ: 'we',
  しぇ: 'she',
  ちぇ: 'che',
  じぇ: 'je',
};

/** ティ and ディ are shown as ti and di, which are ち and ぢ for whoever types them. */
export const asTyped = (kana: string): string =>
  kana.replace(/[てテ][ぃィ]/g, 'ち').replace(/[でデ][ぃィ]/g, 'ぢ');

/** Without n, which depends on what follows it. */
const kanaByRomaji = once(() => {
  const hiragana = kanaTable().filter(({ script, kana }) => script === 'hiragana' && kana !== 'ん');
  const small = smallKana.split(', ').flatMap((one) => {
    const [romaji = '', kana = ''] = one.split(' ');
    return [[`x${romaji}`, kana] as const, [`l${romaji}`, kana] as const];
  });
  // The later one wins, so that ji is じ, although it is also taken for ぢ.
  return new Map([
    ...hiragana.flatMap(({ kana, alternatives }) =>
      alternatives.map((one) => [one, kana] as const),
    ),
    ...hiragana.map(({ kana, romaji }) => [romaji, kana] as const),
    ...small,
    ...Object.entries(borrowedSounds).map(([kana, romaji]) => [romaji, kana] as const),
  ]);
});

const anyRomaji = once(() => {
  const longestFirst = Array.from(kanaByRomaji().keys()).sort((a, b) => b.length - a.length);
  return new RegExp(longestFirst.join('|'), 'g');
});

/** For those who write tōkyō and shimbun, as many books do: to-kyo- and shinbun. */
export const plainRomaji = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/([aiueo])[\u0302\u0304]/gi, '$1-')
    .normalize('NFC')
    .replace(/m(?=[bmpば-ぽ])/gi, 'n');

/**
 * Hiragana for what is typed in romaji; kana stay as they are. An n at the end may still become な or
 * にゃ, so it waits until the text is complete.
 */
export function romajiToKana(text: string, { complete = false } = {}): string {
  return text
    .toLowerCase()
    .replace(complete ? /n'|n(?![aiueoy])/g : /n'|n(?=[^aiueoy])/g, 'ん')
    .replace(/([b-df-hj-mp-tv-z])(?=\1)|t(?=ch)/g, 'っ')
    .replace(anyRomaji(), (romaji) => kanaByRomaji().get(romaji) ?? romaji)
    .replaceAll("'", '')
    .replaceAll('-', 'ー');
}
