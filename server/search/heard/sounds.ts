type Rules = readonly (readonly [sound: RegExp, letter: string])[];

/** How the same kana are spelt: si and shi, tu and tsu, kombini and konbini, kudasay. */
const spellings: Rules = [
  [/ck/g, 'k'],
  [/sh/g, 'sy'],
  [/t?ch|ty|cy|t(?=i)/g, 'c'],
  [/ts/g, 't'],
  [/jy?/g, 'zy'],
  [/d(?=[iu])/g, 'z'],
  [/(?<=[sz])y(?=i)/g, ''],
  [/l/g, 'r'],
  [/v/g, 'b'],
  [/q/g, 'k'],
  [/f/g, 'h'],
  [/^he$/, 'e'],
  [/wo/g, 'o'],
  [/m(?=[bmp])/g, 'n'],
  [/y(?![aeiou])/g, 'i'],
];

/** What is long or double in Japanese, and hard to hear: choto, obasan, kekon. */
const lengths: Rules = [
  [/h(?![aeiouy])/g, ''],
  [/ha/g, 'wa'],
  [/(.)\1+/g, '$1'],
  [/o[ou]+/g, 'o'],
  [/e[ei]+/g, 'e'],
  [/(?<=[^aeiou])iy?(?=[aou])/g, 'y'],
  [/(?<=[sz])y/g, ''],
  [/(?<=[aeou])i(?=y)/g, ''],
];

/** Vowels that are hardly spoken: des, mashta, ski. */
const whispers: Rules = [
  [/(?<=[cst])[iu](?=[chkpst]|$)|(?<=[hkp])[iu](?=[cdhkpst])/g, ''],
  [/(.)\1+/g, '$1'],
];

/** From how it is typed to what is left of it in the ear. The sooner two texts agree, the more alike they are. */
export function hearingsOf(romaji: string): readonly string[] {
  const typed = applied(spellings, romaji);
  const short = applied(lengths, typed);
  return [typed, short, applied(whispers, short)];
}

const applied = (rules: Rules, text: string): string =>
  rules.reduce((changed, [sound, letter]) => changed.replace(sound, letter), text);
