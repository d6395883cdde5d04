import type { UiLocale } from '../../src/core/models/account';
import { containsKanji, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { everydayWords, otherWritingsOf, type EverydayWord } from './everyday-words';
import { meaningsInIndonesian } from './indonesian';
import { isCrude, listedKanji, listedWords, type ListedKanji, type ListedWord } from './jisho';
import { stableId } from './text-tables';
import { allWords, wordClasses, type Word } from './words';

export const levels = ['N5', 'N4', 'N3', 'N2', 'N1'] as const;
export type Level = (typeof levels)[number];

type InBothLanguages = { readonly [locale in UiLocale]: readonly string[] };

export interface Sense {
  readonly id: number;
  readonly glosses: InBothLanguages;
  /** As the package names them, whatever learners read: godan verb. */
  readonly classes: readonly string[];
}

export interface DictionaryWord {
  readonly id: number;
  readonly writing: string;
  readonly kana: string;
  /** All that are right where the word stands alone, its kana first. */
  readonly readings: readonly string[];
  /** How others write it: 美味しい for おいしい. */
  readonly otherWritings: readonly string[];
  readonly level: Level;
  /** On our own lists. */
  readonly isOurs: boolean;
  readonly isCommon: boolean;
  readonly senses: readonly Sense[];
  /** What the package says of it. Other writings and readings of the word have the same. */
  readonly entry: string;
  /** In our own list, with its example. */
  readonly taught: Word | null;
}

/**
 * Every word and kanji that there is to look up: our own lists, and all of the package. The words that a learner
 * most likely means come first.
 */
export const dictionary = once(async () => {
  const kanji = new Map((await listedKanji()).map((one) => [one.kanji, one]));
  const listed = await listedWords();
  const readings = readingsByWord(listed);
  const byId = new Map<number, DictionaryWord>();
  for (const word of listed) {
    const one = listedWord(word, kanji, readings);
    byId.set(one.id, one);
  }
  for (const word of everydayWords) byId.set(word.id, everydayWord(word, byId.get(word.id)));
  for (const word of allWords) byId.set(word.id, taughtWord(word, byId.get(word.id)));
  const doubles = new Set([...byId.values()].flatMap(otherNamesOf));
  const shown = [...byId.values()].filter(({ id, isOurs }) => isOurs || !doubles.has(id));
  const all = shown.sort((a, b) => placeOf(a) - placeOf(b) || a.writing.length - b.writing.length);
  return { words: all, byId, kanji };
});

/** The package has a word once for each of its readings and writings, of which we need one. */
function otherNamesOf({ writing, kana, readings, otherWritings, isOurs }: DictionaryWord) {
  if (!isOurs) return [];
  return [
    ...readings.slice(1).map((other) => stableId(writing, other)),
    ...otherWritings.map((other) => stableId(other, katakanaToHiragana(kana))),
  ];
}

const placeOf = ({ level, isCommon, isOurs, taught }: DictionaryWord): number => {
  const rarity = levels.indexOf(level) + (isCommon ? 0 : levels.length);
  if (taught) return rarity - 1 + lessonOf(taught);
  return isOurs ? rarity : rarity + 0.5;
};

/** How late a word is taught, from 0 to 1. */
const lessonOf = (word: Word): number => (lessons.get(word) ?? 0) / lessons.size;
const lessons = new Map(allWords.map((word, at) => [word, at]));

function taughtWord(word: Word, listed: DictionaryWord | undefined): DictionaryWord {
  const { id, writing, kana, readings, level } = word;
  const own = { id, writing, kana, readings, level, otherWritings: otherWritingsOf(writing) };
  return { ...own, ...ownEntry(word, listed), taught: word };
}

function everydayWord(word: EverydayWord, listed: DictionaryWord | undefined): DictionaryWord {
  const { id, writing, kana, readings, otherWritings, level } = word;
  const own = { id, writing, kana, readings, otherWritings, level: listed?.level ?? level };
  return { ...own, ...ownEntry(word, listed), taught: null };
}

/**
 * The first meaning is ours; those after it are the package's. Its own first one mostly says the same, and
 * only where it does not has it a text in Indonesian.
 */
function ownEntry(word: Word | EverydayWord, listed: DictionaryWord | undefined) {
  const [first, ...rest] = listed?.senses ?? [];
  const others = first && first.glosses.id !== first.glosses.en ? [first, ...rest] : rest;
  const isNew = ({ glosses }: Sense) => !sharesOne(glosses.en, word.meanings.en);
  const senses = [senseOf(word), ...others.filter(isNew).map((one) => asOurVerb(one, word))];
  return { isOurs: true, isCommon: true, senses, entry: listed?.entry ?? '' };
}

function senseOf({ id, meanings, wordClass }: Pick<Word, 'id' | 'meanings' | 'wordClass'>): Sense {
  return { id, glosses: meanings, classes: [wordClasses[wordClass].name] };
}

/** A verb is of one kind in all its meanings: the package takes 来る for another one than we do. */
function asOurVerb(sense: Sense, { wordClass }: Pick<Word, 'wordClass'>): Sense {
  if (!wordClass.startsWith('v')) return sense;
  const { name } = wordClasses[wordClass];
  const isVerb = (one: string) => /(ichidan|godan|する) verb$/.test(one);
  return { ...sense, classes: sense.classes.map((one) => (isVerb(one) ? name : one)) };
}

const sharesOne = (some: readonly string[], others: readonly string[]) =>
  some.some((one) => others.includes(one));

/** One word has the same entry for each of its readings. */
const nameOf = ({ writing, meaning }: ListedWord) => `${writing} ${meaning}`;

function readingsByWord(words: readonly ListedWord[]): ReadonlyMap<string, ReadonlySet<string>> {
  const byWord = new Map<string, Set<string>>();
  for (const word of words) {
    const known = byWord.get(nameOf(word)) ?? new Set();
    byWord.set(nameOf(word), known.add(katakanaToHiragana(word.reading)));
  }
  return byWord;
}

function listedWord(
  word: ListedWord,
  kanji: ReadonlyMap<string, ListedKanji>,
  readings: ReturnType<typeof readingsByWord>,
): DictionaryWord {
  const { writing, reading, meaning, level, frequency } = word;
  const kana = containsKanji(writing) ? katakanaToHiragana(reading) : reading;
  const id = stableId(writing, kana);
  return {
    id,
    writing,
    kana,
    readings: [...new Set([kana, ...(readings.get(nameOf(word)) ?? [])])],
    otherWritings: [],
    isOurs: false,
    level: levelIn(level) ?? estimatedLevel(writing, frequency, kanji),
    isCommon: /^(Very c|C)ommon/.test(frequency ?? ''),
    senses: sensesOf(id, meaning, meaningsInIndonesian().get(`${writing}/${kana}`)),
    entry: meaning,
    taught: null,
  };
}

export const levelOfKanji = (kanji: ListedKanji | undefined): Level =>
  levelIn(kanji?.level) ?? 'N1';

const levelIn = (text: string | null | undefined): Level | undefined =>
  levels.find((level) => text?.startsWith(level));

/** Half of the words have no level. Then it is that of the hardest kanji, and later for rare words. */
function estimatedLevel(
  writing: string,
  frequency: string | null,
  kanji: ReadonlyMap<string, ListedKanji>,
): Level {
  const ofKanji = Array.from(writing)
    .filter(containsKanji)
    .map((one) => levels.indexOf(levelOfKanji(kanji.get(one))));
  const known = ['Very common', 'Common', 'Uncommon'];
  const rarity = known.findIndex((name) => frequency?.startsWith(name));
  const ofUse = rarity < 0 ? levels.length - 1 : rarity + 1;
  return levels[Math.max(ofUse, ...ofKanji)] ?? 'N1';
}

/** Reads "[noun] {1} study;{2} discount;reduction". A kind of word holds until the next one. */
function sensesOf(
  wordId: number,
  meaning: string,
  indonesian: readonly (readonly string[])[] = [],
): readonly Sense[] {
  const senses: { classes: readonly string[]; glosses: string[] }[] = [];
  let classes: readonly string[] = [];
  for (const part of meaning.split(/;(?![^[]*\])/)) {
    const [, names, number, gloss = ''] =
      /^\s*(?:\[([^\]]+)\])?\s*(\{\d+\})?\s*(.*)$/.exec(part) ?? [];
    if (names) classes = names.split(', ');
    if (names || number || senses.length === 0) senses.push({ classes, glosses: [] });
    if (gloss) senses.at(-1)?.glosses.push(gloss);
  }
  const decent = senses.filter(({ glosses }) => !glosses.some(isCrude));
  return (decent.length > 0 ? decent : senses).map(({ classes, glosses }, index) => ({
    id: stableId(String(wordId), String(index)),
    glosses: { en: glosses, id: indonesian[index]?.length ? indonesian[index] : glosses },
    classes,
  }));
}
