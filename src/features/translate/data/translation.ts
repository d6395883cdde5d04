/*
 * Turns the server's JSON for translation practice into typed values: summaries, a passage, a
 * verdict and a revealed reference. The readers are tables of one rule per field, some spread in
 * from the shared text practice. The record types are inferred from the readers, so a changed rule
 * changes the type with it.
 */
import { summaryRules, textRules, verdictRules } from '../../../core/practice/text/text-records';
import { enumeration } from '../../../core/records/enumeration';
import {
  dataReader,
  listOf,
  or,
  plainReader,
  readJsonListOf,
} from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readOptionalDouble,
  stringOrNull,
} from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';

/**
 * The wire values double as language tags: the source text card puts them into the lang attribute,
 * and draft keys end in them.
 */
export const TranslationSourceLang = enumeration('TranslationSourceLang', ['id', 'en']);
export type TranslationSourceLang = OneOf<typeof TranslationSourceLang>;

const summary = plainReader(summaryRules);
export type TranslationPassageSummary = NonNullable<ReturnType<typeof summary>>;
export const readTranslationSummaries = (data: unknown) => readJsonListOf(data, summary);

/** A text to be said in Japanese. */
export const readTranslationPassage = dataReader({
  ...textRules,
  sourceLang: or(TranslationSourceLang.fromWire, 'id'),
  sourceParagraphs: listOf(stringOrNull),
});
export type TranslationPassage = ReturnType<typeof readTranslationPassage>;

const answerToken = plainReader({
  text: or(stringOrNull, ''),
  /** The reference has it too. */
  correct: isTrue,
  isPunctuation: isTrue,
});
export type TranslationAnswerToken = NonNullable<ReturnType<typeof answerToken>>;

/**
 * Makes a rule that ignores the field's own value and looks into the whole object, because these
 * scores sit one level down: { scoreBreakdown: { kanjiCoverage: 0.8 } } gives a kanjiCoverage of
 * 0.8.
 */
const inBreakdown = (name: string) => (_: unknown, _key: string, json: object) =>
  readOptionalDouble(mapOrEmpty(mapOrEmpty(json).scoreBreakdown)[name]);

export const readTranslationCheck = dataReader({
  ...verdictRules,
  phoneticScore: inBreakdown('phoneticScore'),
  kanjiCoverage: inBreakdown('kanjiCoverage'),
  userParagraphs: listOf(plainReader({ tokens: listOf(answerToken) })),
  /** The learner has looked at the reference before. */
  referenceSeen: isTrue,
  /** How that is said to others which the learner has said as to a friend. */
  politeForms: listOf(stringOrNull),
});
export type TranslationCheckResult = ReturnType<typeof readTranslationCheck>;

export const readTranslationReveal = dataReader({
  referenceJp: listOf(stringOrNull),
  // Only an explicit false reads as not frozen; true, null and undefined all come out as true.
  bestXpFrozen: (value) => value !== false,
});
export type TranslationReveal = ReturnType<typeof readTranslationReveal>;
