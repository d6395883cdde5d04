/** One way to take a word apart: dicuciin is cuci, with what makes it an act that is done to something. */
export interface Parts {
  readonly stem: string;
  readonly begin: string;
  readonly end: string;
}

/** All ways, the word as it stands first. Some stems are none, but then nobody looks for them. */
export function takenApart(word: string): readonly Parts[] {
  const ended = endings.flatMap(([pattern, begin, end]) =>
    pattern.test(word) ? [{ stem: word.replace(pattern, ''), begin, end }] : [],
  );
  const whole = [{ stem: word, begin: '', end: '' }, ...ended];
  return whole.flatMap((parts) => [parts, ...withoutBeginning(parts)]);
}

const withoutBeginning = ({ stem, end }: Parts): readonly Parts[] =>
  beginnings.flatMap(([pattern, begin, ...first]) =>
    pattern.test(stem)
      ? first.map((letter) => ({ stem: stem.replace(pattern, letter), begin, end }))
      : [],
  );

/** What is said for -kan and -i is -in, and that is always an act: turunin is menurunkan. */
const endings: readonly (readonly [pattern: RegExp, begin: string, end: string])[] = [
  [/(?<=\w{3})in$/, 'me', 'kan'],
  [/(?<=\w{3})kan$/, '', 'kan'],
  [/(?<=\w{4})i$/, '', 'kan'],
  [/(?<=\w{3})an$/, '', 'an'],
  [/(?<=\w{4})nya$/, '', 'nya'],
];

/**
 * What is said for me- is often its last letters alone: ngambil, nyuci, nulis, motong. Some first letters of the stem
 * have given way to them.
 */
const beginnings: readonly (readonly [pattern: RegExp, begin: string, ...first: string[]])[] = [
  [/^(?:me)?ng(?=[aeiou]\w{2})/, 'me', '', 'k'],
  [/^(?:me)?nge(?=\w{3})/, 'me', ''],
  [/^(?:me)?ng(?=[ghk])/, 'me', ''],
  [/^(?:me)?ny(?=[aeiou]\w)/, 'me', 's', 'c'],
  [/^(?:me)?n(?=[aeiou]\w{2})/, 'me', 't'],
  [/^(?:me)?n(?=[cdjtz])/, 'me', ''],
  [/^(?:me)?m(?=[aeiou]\w{2})/, 'me', 'p'],
  [/^(?:me)?m(?=[bfpv])/, 'me', ''],
  [/^me(?=[lmnrwy]\w{2})/, 'me', ''],
  [/^(?:mem)?per(?=\w{3})/, 'me', ''],
  [/^di(?=\w{3})/, 'me', ''],
  [/^(?:ter|ke)(?=\w{3})/, 'ter', ''],
  [/^ber?(?=\w{3})/, 'ber', ''],
  [/^peng(?=[aeiou]\w{2})/, 'pe', '', 'k'],
  [/^peny(?=[aeiou])/, 'pe', 's'],
  [/^pen(?=[aeiou]\w{2})/, 'pe', 't'],
  [/^pem(?=[aeiou]\w{2})/, 'pe', 'p'],
  [/^pe(?:r|ng|n|m)?(?=[^aeiou]\w{2})/, 'pe', ''],
  [/^se(?=\w{3})/, 'se', ''],
];
