import { katakanaToHiragana } from '../../../src/core/text/kana';

/** By their vowel: a, i, u, e, o. */
const vowels = [
  'あかさたなはまやらわがざだばぱぁゃ',
  'いきしちにひみりぎじぢびぴぃ',
  'うくすつぬふむゆるぐずづぶぷぅゅ',
  'えけせてねへめれげぜでべぺぇ',
  'おこそとのほもよろをごぞどぼぽぉょ',
];
/** What only lengthens each of them. */
const lengthening = ['あ', 'い', 'う', 'いえ', 'うお'];

/** How a word in kana is heard: こうこう and こおこお are one, づ is ず. */
export function spokenSound(text: string): string {
  let [heard, before] = ['', -1];
  const letters = katakanaToHiragana(text).replace(/[。、？]/g, '');
  for (const one of letters.replace(/ぢ/g, 'じ').replace(/づ/g, 'ず').replace(/を/g, 'お')) {
    const isLong = one === 'ー' || lengthening[before]?.includes(one) === true;
    heard += isLong ? 'ー' : one;
    if (!isLong) before = vowels.findIndex((row) => row.includes(one));
  }
  return heard;
}
