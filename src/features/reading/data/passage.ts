import { JlptLevel, parseJlptLevel } from '../../../core/models/jlpt-level';
import { LocalizedText, readLocalizedText } from '../../../core/models/system';
import { enumeration } from '../../../core/records/enumeration';
import { lenientReader, listOf, or, readJsonListOf } from '../../../core/records/json/readers';
import {
  intOrNull,
  mapOrEmpty,
  readOptionalDouble,
  stringOrNull,
} from '../../../core/records/json/values';
import { int, list, optional, real, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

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
export class PassageToken extends record('PassageToken', {
  text,
  reading: optional(text),
  /** As it is heard; null where nothing is. */
  romaji: optional(text),
}) {}

class PassageParagraph extends record('PassageParagraph', { tokens: list(PassageToken) }) {}

export class ReadingPassage extends record('ReadingPassage', {
  id: text,
  level: JlptLevel,
  title: text,
  titleJa: optional(text),
  titleTokens: list(PassageToken),
  paragraphs: list(PassageParagraph),
}) {}

/** A text as the shelf shows it. */
export class PassageSummary extends record('PassageSummary', {
  id: text,
  level: JlptLevel,
  title: text,
  titleJa: optional(text),
  genre: ReadingGenre,
  charCount: optional(int),
  preview: optional(text),
  /** From 0 to 1. */
  bestScore: optional(real),
  attemptCount: optional(int),
}) {}

export class ComprehensionQuestion extends record('ComprehensionQuestion', {
  id: text,
  prompt: LocalizedText,
  choices: list(LocalizedText),
}) {}

const orEmpty = or(stringOrNull, '');
const level = or(parseJlptLevel, 'n5');
const tokens = listOf(
  lenientReader(PassageToken, { text: orEmpty, reading: stringOrNull, romaji: stringOrNull }),
);
const noText = new LocalizedText({ en: '', id: '' });

export const readPassage = lenientReader(ReadingPassage, {
  id: orEmpty,
  level,
  title: orEmpty,
  titleJa: stringOrNull,
  titleTokens: tokens,
  paragraphs: listOf(lenientReader(PassageParagraph, { tokens })),
});

export const readPassageSummaries = listOf(
  lenientReader(PassageSummary, {
    id: orEmpty,
    level,
    title: orEmpty,
    titleJa: stringOrNull,
    genre: ReadingGenre.fromWire,
    charCount: intOrNull,
    preview: stringOrNull,
    bestScore: readOptionalDouble,
    attemptCount: intOrNull,
  }),
);

/** Those that can be asked here: on what was read, and with something to choose. */
export const readQuestions = (data: unknown): readonly ComprehensionQuestion[] =>
  readJsonListOf(data, readQuestion);

function readQuestion(value: unknown): ComprehensionQuestion | null {
  const { id, type, question, choices } = mapOrEmpty(value);
  const read = listOf((choice) => readLocalizedText(choice) ?? noText)(choices, '', {});
  if (type !== 'reading_comprehension' || read.length < 2) return null;
  const prompt = readLocalizedText(question) ?? noText;
  return new ComprehensionQuestion({ id: stringOrNull(id) ?? '', prompt, choices: read });
}
