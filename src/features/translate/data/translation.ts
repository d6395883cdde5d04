import {
  summaryFields,
  summaryRules,
  textFields,
  textRules,
  verdictFields,
  verdictRules,
} from '../../../core/practice/text/text-records';
import { enumeration } from '../../../core/records/enumeration';
import { lenientReader, listOf, or } from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readOptionalDouble,
  stringOrNull,
} from '../../../core/records/json/values';
import { flag, list, optional, real, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export const TranslationSourceLang = enumeration('TranslationSourceLang', ['id', 'en']);
export type TranslationSourceLang = OneOf<typeof TranslationSourceLang>;

export class TranslationPassageSummary extends record('TranslationPassageSummary', summaryFields) {}

/** A text to be said in Japanese. */
export class TranslationPassage extends record('TranslationPassage', {
  ...textFields,
  sourceLang: TranslationSourceLang,
  sourceParagraphs: list(text),
}) {}

export class TranslationAnswerToken extends record('TranslationAnswerToken', {
  text,
  /** The reference has it too. */
  correct: flag,
  isPunctuation: flag,
}) {}

class TranslationAnswerParagraph extends record('TranslationAnswerParagraph', {
  tokens: list(TranslationAnswerToken),
}) {}

export class TranslationCheckResult extends record('TranslationCheckResult', {
  ...verdictFields,
  phoneticScore: optional(real),
  kanjiCoverage: optional(real),
  userParagraphs: list(TranslationAnswerParagraph),
  /** The learner has looked at the reference before. */
  referenceSeen: flag,
}) {}

export class TranslationReveal extends record('TranslationReveal', {
  referenceJp: list(text),
  bestXpFrozen: flag,
}) {}

export const sourceLangFromWire = or(TranslationSourceLang.fromWire, 'id');

export const readTranslationSummaries = listOf(
  lenientReader(TranslationPassageSummary, summaryRules),
);

export const readTranslationPassage = lenientReader(TranslationPassage, {
  ...textRules,
  sourceLang: sourceLangFromWire,
  sourceParagraphs: listOf(stringOrNull),
});

const readToken = lenientReader(TranslationAnswerToken, {
  text: or(stringOrNull, ''),
  correct: isTrue,
  isPunctuation: isTrue,
});

const inBreakdown = (name: string) => (_: unknown, _key: string, json: object) =>
  readOptionalDouble(mapOrEmpty(mapOrEmpty(json).scoreBreakdown)[name]);

export const readTranslationCheck = lenientReader(TranslationCheckResult, {
  ...verdictRules,
  phoneticScore: inBreakdown('phoneticScore'),
  kanjiCoverage: inBreakdown('kanjiCoverage'),
  userParagraphs: listOf(lenientReader(TranslationAnswerParagraph, { tokens: listOf(readToken) })),
  referenceSeen: isTrue,
});

export const readTranslationReveal = lenientReader(TranslationReveal, {
  referenceJp: listOf(stringOrNull),
  bestXpFrozen: (value) => value !== false,
});
