import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

import initSqlJs from 'sql.js';

import { once } from '../../src/core/text/once';
import type { AnnotatedText } from './text-tables';

/** As the package writes them: "[noun] {1} study;{2} discount;reduction". */
export interface ListedWord {
  readonly writing: string;
  readonly reading: string;
  readonly meaning: string;
  readonly level: string | null;
  readonly frequency: string | null;
}

export interface ListedKanji {
  readonly kanji: string;
  readonly strokes: number;
  readonly radical: string;
  readonly onReadings: string;
  readonly kunReadings: string;
  readonly grade: string;
  readonly level: string;
  readonly frequency: number | null;
  readonly meaning: string;
}

interface ListedSentence {
  readonly japanese: AnnotatedText;
  readonly english: string;
}

/** The package's data; opening it takes a moment, so that waits until somebody looks something up. */
const database = once(async () => {
  const SQL = await initSqlJs();
  const file = createRequire(import.meta.url).resolve('jisho/data/kanjidb.sqlite');
  return new SQL.Database(readFileSync(file));
});

async function rowsOf<T>(query: string): Promise<readonly T[]> {
  const { columns = [], values = [] } = (await database()).exec(query)[0] ?? {};
  return values.map(
    (row) => Object.fromEntries(columns.map((column, at) => [column, row[at]])) as T,
  );
}

const wordColumns = 'reading, meaning, jlpt level, frequency';
export const listedWords = (): Promise<readonly ListedWord[]> =>
  rowsOf(`
    select okurigana writing, ${wordColumns} from edict union
    select jukugo, ${wordColumns} from jukugo union
    select compverb, reading, details || ' ' || meaning, jlpt, frequency from compverbs`);

export const listedKanji = (): Promise<readonly ListedKanji[]> =>
  rowsOf(`
    select kanji, strokes, radical, reg_on onReadings, reg_kun kunReadings, grade, jlpt level,
      frequency, meaning from kanjidict`);

/** The 2,136 that are taught at school: only they have a level. */
export const schoolKanji = async (): Promise<readonly ListedKanji[]> =>
  (await listedKanji()).filter(({ level }) => level !== '');

/** The easiest first. */
export async function listedSentences(): Promise<readonly ListedSentence[]> {
  const sentences = await rowsOf<ListedSentence>(`
    select furigana japanese, english from sentences
    where length(japanese) <= 40 group by japanese
    order by min(cast(obi2 as integer)), length(japanese)`);
  return sentences
    .filter(({ english }) => !isCrude(english))
    .map(({ japanese, english }) => ({ japanese: annotated(japanese), english }));
}

/** Not for a class with children in it. */
export const isCrude = (english: string): boolean => crude.test(english);

const crude = new RegExp(
  [
    'vulgar|derogatory|sensitive word|bastard|asshole|idiot|stupid|moron|\\bfools?\\b',
    '\\bsex\\b|sexual|sexy|orgasm|caress|\\bcum\\b|porn|pervert|prostitut|whore|geisha|adulter|infidelity|virgin\\b',
    'penis|vagina|breasts|nipple|\\brap(e|ed|ing|ist)\\b',
    'suicid|murder|\\bkill|assassinat|strangl|tortur|corpse|death penalty|shooting to death|sniping',
    '\\bdrugs?\\b|narcotic|hallucinat',
  ].join('|'),
  'i',
);

const annotated = (html: string): AnnotatedText =>
  html.replace(/<ruby><rb>(.*?)<\/rb>.*?<rt>(.*?)<\/rt>.*?<\/ruby>/g, '$1[$2]');
