import { LocalizedText, readLocalizedText } from '../../../core/models/system';
import {
  summaryFields,
  summaryRules,
  textFields,
  textRules,
} from '../../../core/practice/text/text-records';
import { enumeration } from '../../../core/records/enumeration';
import { lenientReader, listOf, or, readJsonListOf } from '../../../core/records/json/readers';
import { intOrNull, mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import { int, list, optional, text, type OneOf } from '../../../core/records/kinds';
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
  ...textFields,
  titleJa: optional(text),
  titleTokens: list(PassageToken),
  paragraphs: list(PassageParagraph),
}) {}

export class PassageSummary extends record('PassageSummary', {
  ...summaryFields,
  titleJa: optional(text),
  genre: ReadingGenre,
  charCount: optional(int),
}) {}

export class ComprehensionQuestion extends record('ComprehensionQuestion', {
  id: text,
  prompt: LocalizedText,
  choices: list(LocalizedText),
}) {}

const orEmpty = or(stringOrNull, '');
const tokens = listOf(
  lenientReader(PassageToken, { text: orEmpty, reading: stringOrNull, romaji: stringOrNull }),
);
const noText = new LocalizedText({ en: '', id: '' });

export const readPassage = lenientReader(ReadingPassage, {
  ...textRules,
  titleJa: stringOrNull,
  titleTokens: tokens,
  paragraphs: listOf(lenientReader(PassageParagraph, { tokens })),
});

export const readPassageSummaries = listOf(
  lenientReader(PassageSummary, {
    ...summaryRules,
    titleJa: stringOrNull,
    genre: ReadingGenre.fromWire,
    charCount: intOrNull,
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
