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

/** What learners hear and write instead: a vowel or a stop of the wrong length, a mark too many. */
export function misreadingsOf(kana: string): readonly string[] {
  const changes = Array.from(kana).flatMap((letter, at) => {
    const replacedBy = (change: string) => kana.slice(0, at) + change + kana.slice(at + 1);
    const before = kana.charAt(at - 1);
    if (letter === 'っ' || (letter === 'う' && endsLong.test(before))) return [replacedBy('')];
    const longer =
      at === kana.length - 1 && endsInO.test(letter) ? [replacedBy(`${letter}う`)] : [];
    const stopped = /[^っん]/.test(before) && /[かきくけこさしすせそたちつてと]/.test(letter);
    return [
      ...longer,
      ...(stopped ? [replacedBy(`っ${letter}`)] : []),
      ...voiced(letter).map(replacedBy),
    ];
  });
  return [...new Set(changes)].filter((one) => one !== kana);
}

const endsInO = /[おこそとのほもよろごぞどぼぽょ]/;
/** After these う is no sound of its own. */
const endsLong = /[おこそとのほもよろごぞどぼぽょうくすつぬふむゆるぐずづぶぷゅ]/;
const mark = '\u3099';

/** か and が, in both directions. */
function voiced(letter: string): readonly string[] {
  const [plain = '', marked] = letter.normalize('NFD');
  const other = marked ? plain : (plain + mark).normalize('NFC');
  return other.length === 1 && other !== letter && other !== 'ゔ' ? [other] : [];
}
