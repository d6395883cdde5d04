import { enumeration } from '../../../core/records/enumeration';
import { family } from '../../../core/records/family';
import {
  droppingReader,
  fieldsReader,
  listOf,
  needed,
  or,
} from '../../../core/records/json/readers';
import {
  isTrue,
  jsonObjectOrNull,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
  type JsonObject,
} from '../../../core/records/json/values';
import { flag, int, list, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

const TranslationDirection = enumeration('TranslationDirection', {
  idToJa: 'id_to_ja',
  jaToId: 'ja_to_id',
});
type TranslationDirection = OneOf<typeof TranslationDirection>;

/** A piece of a question. */
export class QuestionToken extends record('QuestionToken', {
  text,
  reading: optional(text),
  /** It is what is asked about. */
  isTarget: flag,
}) {}

const common = { id: text, explanation: optional(text), sectionId: optional(text) };

export const AssessmentQuestion = family('AssessmentQuestion', {
  choice: {
    ...common,
    question: text,
    choices: list(text),
    questionTokens: list(QuestionToken),
    /** Each in the place of its choice. */
    choicesKana: list(text),
    wordSenseId: optional(int),
  },
  /** `blanks` is how many there are to fill in. */
  blank: { ...common, question: text, questionTokens: list(QuestionToken), blanks: int },
  numberReading: {
    ...common,
    numericValue: int,
    modelReading: optional(text),
    allowKanji: flag,
  },
  translation: {
    ...common,
    prompt: text,
    direction: TranslationDirection,
    modelAnswer: text,
    alternativeAnswers: list(text),
    modelReading: optional(text),
  },
  /** Made for a newer version of the application. */
  unknown: common,
});
export type AssessmentQuestion = OneOf<typeof AssessmentQuestion>;

/** Null without an id: its answer could not be told from others. */
export function readAssessmentQuestion(value: unknown): AssessmentQuestion | null {
  const json = jsonObjectOrNull(value);
  if (!json || !stringOrNull(json.id)) return null;
  const type = stringOrNull(json.type) ?? '';
  const read = Object.hasOwn(readers, type) ? readers[type] : null;
  return read?.(json) ?? AssessmentQuestion.unknown(unknown(json));
}

const orEmpty = or(stringOrNull, '');
const readCommon = { id: orEmpty, explanation: stringOrNull, sectionId: stringOrNull };
const readPrompt = {
  ...readCommon,
  question: orEmpty,
  questionTokens: listOf(
    droppingReader(QuestionToken, {
      text: needed(stringOrNull),
      reading: stringOrNull,
      isTarget: isTrue,
    }),
  ),
};

const unknown = fieldsReader(readCommon);
const choice = fieldsReader({
  ...readPrompt,
  choices: listOf(textOrNull),
  choicesKana: listOf(or(textOrNull, '')),
  wordSenseId: readJsonInt,
});
const blank = fieldsReader({
  ...readPrompt,
  blanks: (blanks) => (Array.isArray(blanks) && blanks.length > 0 ? blanks.length : 1),
});
const numberReading = fieldsReader({
  ...readCommon,
  numericValue: readJsonIntOrZero,
  modelReading: stringOrNull,
  allowKanji: isTrue,
});
const translation = fieldsReader({
  ...readCommon,
  prompt: orEmpty,
  direction: (wire) => TranslationDirection.fromWire(wire) ?? 'idToJa',
  modelAnswer: orEmpty,
  alternativeAnswers: listOf(textOrNull),
  modelReading: stringOrNull,
});

/** Null where a question lacks what it cannot be asked without. */
const readers: { readonly [type: string]: (json: JsonObject) => AssessmentQuestion | null } = {
  multiple_choice: (json) => {
    const read = choice(json);
    return read.choices.length > 0 ? AssessmentQuestion.choice(read) : null;
  },
  fill_in_blank: (json) => AssessmentQuestion.blank(blank(json)),
  number_to_japanese: (json) =>
    readJsonInt(json.numericValue) === null
      ? null
      : AssessmentQuestion.numberReading(numberReading(json)),
  translation_self_grade: (json) =>
    stringOrNull(json.modelAnswer) ? AssessmentQuestion.translation(translation(json)) : null,
};
