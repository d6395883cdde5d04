import { itemsIn, rowsOf, stableId, type AnnotatedText } from './text-tables';

/**
 * The words that are taught. They are written as lines of text, so that a teacher can correct them:
 * writing | kana/how else it is read by itself | word class | English | Indonesian | example | its English |
 * its Indonesian.
 */
export interface Word {
  readonly id: number;
  readonly level: 'N5' | 'N4';
  readonly writing: string;
  readonly kana: string;
  /** All that are right where the word stands alone, its kana first. */
  readonly readings: readonly string[];
  readonly wordClass: WordClass;
  readonly meanings: { readonly en: readonly string[]; readonly id: readonly string[] };
  readonly example: Example;
}

export interface Example {
  readonly japanese: AnnotatedText;
  readonly en: string;
  readonly id: string;
}

/** By its `name`, mostly that of the package, we know how a word changes. Learners read the others. */
export const wordClasses = {
  n: { name: 'noun', en: 'noun', id: 'kata benda' },
  pn: { name: 'pronoun', en: 'pronoun', id: 'kata ganti' },
  v1: { name: 'ichidan verb', en: 'verb (-ru)', id: 'kata kerja (-ru)' },
  v5: { name: 'godan verb', en: 'verb (-u)', id: 'kata kerja (-u)' },
  vk: { name: 'irregular verb', en: 'verb (irregular)', id: 'kata kerja (tak beraturan)' },
  vs: { name: 'する verb', en: 'verb (suru)', id: 'kata kerja (suru)' },
  'adj-i': { name: 'い adjective', en: 'i-adjective', id: 'kata sifat い' },
  'adj-na': { name: 'な adjective', en: 'na-adjective', id: 'kata sifat な' },
  adv: { name: 'adverb', en: 'adverb', id: 'kata keterangan' },
  num: { name: 'number', en: 'number', id: 'bilangan' },
  ctr: { name: 'counter', en: 'counter', id: 'kata bantu bilangan' },
  pre: { name: 'before a noun', en: 'before a noun', id: 'di depan kata benda' },
  suf: { name: 'suffix', en: 'suffix', id: 'akhiran' },
  conj: { name: 'conjunction', en: 'conjunction', id: 'kata sambung' },
  exp: { name: 'expression', en: 'expression', id: 'ungkapan' },
  prt: { name: 'particle', en: 'particle', id: 'partikel' },
} as const;
type WordClass = keyof typeof wordClasses;

export const isWordClass = (name: string): name is WordClass => name in wordClasses;

/** Each theme is a file. They stand in the order in which they are taught. */
export const words = wordsOf('N5', [
  'greetings',
  'people',
  'food',
  'verbs',
  'home',
  'adjectives',
  'numbers',
  'time',
  'places',
  'things',
  'small-words',
  'study-and-leisure',
  'nature-and-travel',
]);

export const wordsOfN4 = wordsOf('N4', [
  'people',
  'feelings-and-talk',
  'home-and-things',
  'verbs',
  'food-and-shopping',
  'adjectives',
  'small-words',
  'time',
  'places-and-travel',
  'school',
  'body-and-health',
  'free-time',
  'nature-and-dangers',
  'work-and-society',
  'polite-words',
]);

export const allWords = [...words, ...wordsOfN4];

function wordsOf(level: Word['level'], themes: readonly string[]): readonly Word[] {
  return themes.flatMap((theme) =>
    rowsOf(`${level.toLowerCase()}/words/${theme}.txt`).map((columns) => wordOf(columns, level)),
  );
}

function wordOf(columns: readonly string[], level: Word['level']): Word {
  const [
    writing = '',
    read = '',
    wordClass = '',
    en,
    id,
    japanese = '',
    exampleEn = '',
    exampleId = '',
  ] = columns;
  if (columns.length !== 8 || !isWordClass(wordClass))
    throw new Error(`Not a word: ${columns.join(' | ')}`);
  const readings = read.split('/');
  const [kana = ''] = readings;
  return {
    id: stableId(writing, kana),
    level,
    writing,
    kana,
    readings,
    wordClass,
    meanings: { en: itemsIn(en), id: itemsIn(id) },
    example: { japanese, en: exampleEn, id: exampleId },
  };
}
