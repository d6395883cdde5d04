import { composeSoundMarks, foldJapaneseWidth } from './japanese-width';
import { katakanaToHiragana } from './kana';
import { once } from './once';
import { asTyped, plainRomaji, romajiToKana } from './romaji';

const punctuation = /[\s.,!?;:"()_/\\[\]{}~・、。「」『』…]+/g;

/**
 * The one form of a reading, however it is typed: ラーメン, ra-men and らあめん are all らあめん. Readings
 * that an answer is compared with have to be in this form too.
 */
export function normalizeAnswer(text: string): string {
  const kana = romajiToKana(plainRomaji(foldJapaneseWidth(text)), { complete: true });
  // Behind romaji a mark has its kana only now.
  const bare = composeSoundMarks(kana).replace(punctuation, '').replace(/んん+/g, 'ん');
  const long = expandLongVowels(katakanaToHiragana(asTyped(bare)));
  const plain = long.replaceAll('ぢ', 'じ').replaceAll('づ', 'ず').replaceAll('を', 'お');
  return foldLongVowelSpellings(plain);
}

const vowelRows = {
  あ: 'あかがさざただなはばぱまやゃらわゎぁ',
  い: 'いきぎしじちぢにひびぴみりぃゐ',
  う: 'うくぐすずつづぬふぶぷむゆゅるぅゔ',
  え: 'えけげせぜてでねへべぺめれぇゑ',
  お: 'おこごそぞとどのほぼぽもよょろをぉ',
};

const vowelByKana = once(
  () =>
    new Map(
      Object.entries(vowelRows).flatMap(([vowel, row]) =>
        Array.from(row, (kana) => [kana, vowel] as const),
      ),
    ),
);

/** らーめん as らあめん. A mark with no vowel before it is left out. */
export function expandLongVowels(text: string): string {
  let before = '';
  const letters = Array.from(text, (letter) => {
    if (letter === 'ー') return vowelByKana().get(before) ?? '';
    before = letter;
    return letter;
  });
  return letters.join('');
}

/** As most people type them in romaji: tokyo for とうきょう, and chisai for ちいさい. */
export function shortenVowels(text: string): string {
  const letters = Array.from(text);
  const isLong = (letter: string, at: number) => {
    const vowel = vowelByKana().get(letters[at - 1] ?? '') ?? '';
    return lengthened[vowel]?.includes(letter);
  };
  return letters.filter((letter, at) => !isLong(letter, at)).join('');
}
const lengthened: { readonly [vowel: string]: string } = {
  あ: 'あ',
  い: 'い',
  う: 'う',
  え: 'えい',
  お: 'おう',
};

const longVowels = once(() => ({
  o: new RegExp(`([${vowelRows.お}])お`, 'g'),
  e: new RegExp(`([${vowelRows.え}])え`, 'g'),
}));

/** おお as おう and ええ as えい, the way most words are written. */
const foldLongVowelSpellings = (text: string): string =>
  text.replace(longVowels().o, '$1う').replace(longVowels().e, '$1い');
