import { isKanaWord } from '../../src/core/text/kana';
import { columnsOf, itemsIn, linesOf, partsOf, rowsOf, stableId } from './text-tables';
import { isWordClass, type Word } from './words';

const otherWritings = new Map(
  rowsOf('other-writings.txt').map(([writing = '', others]) => [writing, itemsIn(others)]),
);

/** How others write a word that we teach: 美味しい for おいしい. */
export const otherWritingsOf = (writing: string): readonly string[] =>
  otherWritings.get(writing) ?? [];

/** To be looked up, but not taught. */
export interface EverydayWord extends Omit<Word, 'example' | 'level'> {
  readonly level: Word['level'] | 'N3';
  readonly otherWritings: readonly string[];
}

/**
 * What the package lacks, which has no word in kana alone and few in both: particles, borrowed words, places, 毛布.
 * In the files a line "# level | word class" stands above its words: writing/other names | English | Indonesian.
 * The first name in kana is how the word is read, by all its names.
 */
export const everydayWords: readonly EverydayWord[] = [
  'small-words',
  'endings',
  'expressions',
  'adverbs',
  'adjectives',
  'verbs',
  'people',
  'food',
  'home-and-things',
  'clothes',
  'body-and-health',
  'town-and-travel',
  'town-hall',
  'signs-and-shopping',
  'school-and-work',
  'working-life',
  'leisure',
  'technology',
  'nature',
  'time',
  'ideas',
  'common-words',
  'countries-and-cities',
  'borrowed-words',
].flatMap((theme) =>
  partsOf(linesOf(new URL(`everyday/${theme}.txt`, import.meta.url)), (line) =>
    line.startsWith('# '),
  ).flatMap(([head, ...lines]) => lines.map((line) => wordOf(columnsOf(line), head))),
);

function wordOf([names = '', en, id]: readonly string[], head: string): EverydayWord {
  const [level = '', wordClass = ''] = columnsOf(head.slice(2));
  const [writing = '', ...others] = names.split('/');
  const kana = [writing, ...others].find((name) => isKanaWord(name));
  if (!kana || !id || !isLevel(level) || !isWordClass(wordClass)) {
    throw new Error(`Not a word: ${names}`);
  }
  return {
    id: stableId(writing, kana),
    level,
    writing,
    kana,
    readings: [kana],
    otherWritings: others.filter((other) => other !== kana),
    wordClass,
    meanings: { en: itemsIn(en, '[,;]'), id: itemsIn(id, '[,;]') },
  };
}

function isLevel(name: string): name is EverydayWord['level'] {
  return ['N5', 'N4', 'N3'].includes(name);
}
