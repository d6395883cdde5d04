import { LocalizedText, readLocalizedText } from '../../../core/models/system';
import { summaryRules, textRules } from '../../../core/practice/text/text-records';
import { enumeration } from '../../../core/records/enumeration';
import {
  dataReader,
  from,
  listOf,
  or,
  plainReader,
  readJsonListOf,
} from '../../../core/records/json/readers';
import { intOrNull, mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';

export const ReadingGenre = enumeration('ReadingGenre', {
  dailyLife: 'daily-life',
  school: 'school',
  work: 'work',
  travel: 'travel',
  culture: 'culture',
  story: 'story',
  food: 'food',
  nature: 'nature',
  opinion: 'opinion',
  history: 'history',
  unknown: '',
});
export type ReadingGenre = OneOf<typeof ReadingGenre>;

/** A word of a text, or a mark between two. */
const token = plainReader({
  text: or(stringOrNull, ''),
  reading: stringOrNull,
  /** As it is heard; null where nothing is. */
  romaji: stringOrNull,
});
export type PassageToken = NonNullable<ReturnType<typeof token>>;

export const readPassage = dataReader({
  ...textRules,
  titleJa: stringOrNull,
  titleTokens: listOf(token),
  paragraphs: listOf(plainReader({ tokens: listOf(token) })),
});
export type ReadingPassage = ReturnType<typeof readPassage>;

const summary = plainReader({
  ...summaryRules,
  titleJa: stringOrNull,
  genre: ReadingGenre.fromWire,
  charCount: intOrNull,
});
export type PassageSummary = NonNullable<ReturnType<typeof summary>>;
export const readPassageSummaries = (data: unknown) => readJsonListOf(data, summary);

const localized = or(readLocalizedText, new LocalizedText({ en: '', id: '' }));
const question = plainReader({
  id: or(stringOrNull, ''),
  prompt: from('question', localized),
  choices: listOf(localized),
});
export type ComprehensionQuestion = NonNullable<ReturnType<typeof question>>;

/** Those that can be asked here: on what was read, and with something to choose. */
export const readQuestions = (data: unknown): readonly ComprehensionQuestion[] =>
  readJsonListOf(data, (one) =>
    mapOrEmpty(one).type === 'reading_comprehension' ? question(one) : null,
  ).filter(({ choices }) => choices.length > 1);
