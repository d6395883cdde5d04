import { JlptLevel } from '../../../core/models/jlpt-level';
import { enumeration } from '../../../core/records/enumeration';
import { ifPresent, lenientReader, listOf, or } from '../../../core/records/json/readers';
import { intOrNull, mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import { int, list, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** What a word-practice question asks for. */
export const WordPracticeMode = enumeration('WordPracticeMode', [
  'meaning',
  'word',
  'reading',
  'listening',
]);
export type WordPracticeMode = OneOf<typeof WordPracticeMode>;

/** The plain answers, where the server lets the device have them. */
class WordAnswerKey extends record('WordAnswerKey', {
  correctIndex: optional(int),
  acceptedReadings: list(text),
  kana: optional(text),
  romaji: optional(text),
}) {}

const common = {
  qid: text,
  jlptLevel: JlptLevel,
  /** Goes into the hashes of the answers. */
  nonce: text,
  prompt: text,
  answers: optional(WordAnswerKey),
};

export class WordChoiceQuestion extends record('WordChoiceQuestion', {
  ...common,
  mode: WordPracticeMode,
  /** The hash of the place of the right choice. */
  answerToken: text,
  choices: list(text),
  promptKana: optional(text),
  audioText: optional(text),
  /** Each in the place of its choice; null where there is none. */
  choiceKana: list(optional(text)),
  choiceSubtext: list(optional(text)),
}) {}

/** Its answer is typed. */
export class WordReadingQuestion extends record('WordReadingQuestion', {
  ...common,
  meaningHint: text,
  /** The hashes of the readings that are right. */
  readingTokens: list(text),
}) {}

export type WordPracticeQuestion = WordChoiceQuestion | WordReadingQuestion;

export const readWordLevel = (value: unknown): JlptLevel => JlptLevel.fromWire(value) ?? 'n5';
export const readMode = (value: unknown): WordPracticeMode =>
  WordPracticeMode.fromWire(value) ?? 'meaning';
export const orEmpty = or(stringOrNull, '');

/** Keeps the places, so that the right choice stays where it was. */
const inPlace =
  <T>(read: (value: unknown) => T) =>
  (value: unknown): readonly T[] =>
    Array.isArray(value) ? value.map((one) => read(one)) : [];

const readCommon = {
  qid: orEmpty,
  jlptLevel: readWordLevel,
  nonce: orEmpty,
  prompt: orEmpty,
  answers: ifPresent(
    lenientReader(WordAnswerKey, {
      correctIndex: intOrNull,
      acceptedReadings: listOf(stringOrNull),
      kana: stringOrNull,
      romaji: stringOrNull,
    }),
  ),
};

const readChoiceQuestion = lenientReader(WordChoiceQuestion, {
  ...readCommon,
  mode: readMode,
  answerToken: orEmpty,
  choices: inPlace((value) => stringOrNull(value) ?? ''),
  promptKana: stringOrNull,
  audioText: stringOrNull,
  choiceKana: inPlace(stringOrNull),
  choiceSubtext: inPlace(stringOrNull),
});

const readReadingQuestion = lenientReader(WordReadingQuestion, {
  ...readCommon,
  meaningHint: orEmpty,
  readingTokens: listOf(stringOrNull),
});

export const readWordQuestion = (value: unknown): WordPracticeQuestion =>
  readMode(mapOrEmpty(value).mode) === 'reading'
    ? readReadingQuestion(value)
    : readChoiceQuestion(value);
