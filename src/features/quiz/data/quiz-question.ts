/*
 * Reads the server's loosely shaped quiz JSON into typed questions. The field tables at the top
 * define the record for each kind of question, and a second set of tables below, keyed by the same
 * names, says how each field is read. `readQuizQuestion` joins the two: the wire type picks a key,
 * the key picks a reader, and the reader's fields go to the record maker of that key. A field that
 * is added, renamed or dropped has to change in both tables.
 */
import { enumeration } from '../../../core/records/enumeration';
import { family } from '../../../core/records/family';
import { fieldsReader, lenientReader, listOf, or } from '../../../core/records/json/readers';
import { isTrue, mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import { flag, list, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/**
 * The keys are the names used in code and the values are the names on the wire. The keys also
 * index `QuizQuestion` and `readers`, so a new type needs an entry in all three places.
 */
export const QuizQuestionType = enumeration('QuizQuestionType', {
  sentenceOrder: 'sentence_order',
  particle: 'particle',
  wordForm: 'word_form',
  conversation: 'conversation',
  vocabSimilarity: 'vocab_similarity',
  kanjiReading: 'kanji_reading',
  vocabMatch: 'vocab_match',
  unknown: '',
});
export type QuizQuestionType = OneOf<typeof QuizQuestionType>;

/** A piece of a Japanese text. */
export class QuizToken extends record('QuizToken', {
  text,
  reading: optional(text),
  /** The word that is asked about. */
  isTarget: flag,
}) {}

export class QuizDialogLine extends record('QuizDialogLine', {
  speaker: text,
  text,
  kana: optional(text),
  tokens: list(QuizToken),
}) {}

/**
 * Spread into each kind, `unknown` included, so `id` and `instruction` can be read before the kind
 * is known.
 */
const common = { id: text, instruction: text };
/**
 * Shared by the kinds that are answered by picking from a list. `sentenceOrder` does without it
 * and has its own nonce and tokens.
 */
const choice = {
  ...common,
  choices: list(text),
  /** Each in the place of its choice; null where there is none. */
  choicesKana: list(optional(text)),
  /** With both of them the device can check a choice without knowing the right one. */
  nonce: optional(text),
  answerToken: optional(text),
};
/**
 * `kanjiReading` does not spread this group: it has no `sentenceKana`, which would spell out the
 * reading that is asked for.
 */
const sentence = { sentence: text, sentenceKana: optional(text), sentenceTokens: list(QuizToken) };

/**
 * The key of each entry becomes the `is` tag by which other code narrows a question, as in
 * `question.is === 'sentenceOrder'`.
 */
export const QuizQuestion = family('QuizQuestion', {
  sentenceOrder: {
    ...common,
    fragments: list(text),
    fragmentsKana: list(optional(text)),
    fragmentsTokens: list(list(QuizToken)),
    nonce: optional(text),
    /** The hashes of all orders that are right. */
    orderTokens: list(text),
  },
  particle: { ...choice, ...sentence },
  wordForm: { ...choice, ...sentence },
  conversation: { ...choice, dialog: list(QuizDialogLine) },
  vocabSimilarity: {
    ...choice,
    context: text,
    contextKana: optional(text),
    contextTokens: list(QuizToken),
    targetWord: text,
    targetWordKana: optional(text),
    questionText: text,
  },
  kanjiReading: { ...choice, sentence: text, sentenceTokens: list(QuizToken), targetWord: text },
  vocabMatch: { ...choice, definitionText: text, definitionTokens: list(QuizToken) },
  /** Made for a newer version of the application. */
  unknown: common,
});
export type QuizQuestion = OneOf<typeof QuizQuestion>;
/**
 * Picked by shape, not by name: a new kind with a `choices` list joins this type by itself, and
 * the switches in the prompt then need a case for it.
 */
export type QuizChoiceQuestion = Extract<QuizQuestion, { readonly choices: readonly string[] }>;

export type QuizOrderQuestion = Extract<QuizQuestion, { readonly is: 'sentenceOrder' }>;

/**
 * Tests that the field exists, not that it has entries, so a question with an empty list of
 * choices still counts as one.
 */
export const isChoiceQuestion = (question: QuizQuestion): question is QuizChoiceQuestion =>
  'choices' in question;

const orEmpty = or(stringOrNull, '');
/**
 * For lists whose type has no room for null. Where the position matters, `kana` is used instead:
 * there ['a', null, 'b'] keeps three places.
 */
const texts = listOf(stringOrNull);
/** Keeps the places, so that no kana stands over the text of another. */
const kana = (value: unknown) =>
  Array.isArray(value) ? value.map((one) => stringOrNull(one)) : [];
const tokens = listOf(
  lenientReader(QuizToken, { text: orEmpty, reading: stringOrNull, isTarget: isTrue }),
);
const dialogLine = lenientReader(QuizDialogLine, {
  speaker: orEmpty,
  text: orEmpty,
  kana: stringOrNull,
  tokens,
});

const readCommon = { id: orEmpty, instruction: orEmpty };
const readChoice = {
  ...readCommon,
  choices: texts,
  choicesKana: kana,
  nonce: stringOrNull,
  answerToken: stringOrNull,
};
const readSentence = { sentence: orEmpty, sentenceKana: stringOrNull, sentenceTokens: tokens };

/**
 * Each entry mirrors the fields of the same key in `QuizQuestion`.
 */
const readers = {
  sentenceOrder: fieldsReader({
    ...readCommon,
    fragments: texts,
    fragmentsKana: kana,
    fragmentsTokens: listOf(tokens),
    nonce: stringOrNull,
    orderTokens: texts,
  }),
  particle: fieldsReader({ ...readChoice, ...readSentence }),
  wordForm: fieldsReader({ ...readChoice, ...readSentence }),
  conversation: fieldsReader({ ...readChoice, dialog: listOf(dialogLine) }),
  vocabSimilarity: fieldsReader({
    ...readChoice,
    context: orEmpty,
    contextKana: stringOrNull,
    contextTokens: tokens,
    targetWord: orEmpty,
    targetWordKana: stringOrNull,
    questionText: orEmpty,
  }),
  kanjiReading: fieldsReader({
    ...readChoice,
    sentence: orEmpty,
    sentenceTokens: tokens,
    targetWord: orEmpty,
  }),
  vocabMatch: fieldsReader({ ...readChoice, definitionText: orEmpty, definitionTokens: tokens }),
  unknown: fieldsReader(readCommon),
};

/**
 * For a type of 'word_form' the key is `wordForm`, so `readers.wordForm` reads the fields and
 * `QuizQuestion.wordForm` builds the record. A value that is no object is read like an empty one.
 */
export function readQuizQuestion(value: unknown): QuizQuestion {
  const json = mapOrEmpty(value);
  const type = QuizQuestionType.fromWire(json.type);
  // TypeScript cannot see that the reader and the maker belong to the same key. The cast turns the
  // check off, so a mismatch between the two tables is not reported here.
  return QuizQuestion[type](readers[type](json) as never);
}
