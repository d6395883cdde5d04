import { words, wordsOfN4, type Word } from '../content/words';

const placeOf = new Map([...words, ...wordsOfN4].map((word, place) => [word, place]));

/** All other words: first those of the same class, and of them first those of the same subject. */
export function likeFirst(word: Word): readonly Word[] {
  const place = placeOf.get(word) ?? 0;
  const all = word.level === 'N4' ? wordsOfN4 : words;
  const distance = (other: Word) =>
    Math.abs((placeOf.get(other) ?? 0) - place) +
    (other.wordClass === word.wordClass ? 0 : words.length);
  return all.filter((other) => other !== word).sort((a, b) => distance(a) - distance(b));
}

/** Whether one could be taken for the other: by its writing, its reading or a meaning. */
export const isAlike = (a: Word, b: Word): boolean =>
  a.writing === b.writing || a.kana === b.kana || sharesMeaning(a.meanings, b.meanings);

export const sharesMeaning = (a: Word['meanings'], b: Word['meanings']): boolean =>
  (['en', 'id'] as const).some((locale) =>
    a[locale].some((one) => b[locale].some((other) => isOneMeaning(one, other))),
  );

/** Also where one says only more than the other: meal and evening meal. */
function isOneMeaning(a: string, b: string): boolean {
  const [one, other] = [plain(a), plain(b)];
  return ` ${one} `.includes(` ${other} `) || ` ${other} `.includes(` ${one} `);
}

/** Without what stands in brackets, unless that is all: "(small things)". */
const plain = (meaning: string) =>
  meaning
    .replace(/^(to|the|a|an) /, '')
    .replace(/\s*\(.*?\)\s*/g, ' ')
    .trim() || meaning;
