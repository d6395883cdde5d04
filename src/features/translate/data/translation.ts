import { JlptLevel, parseJlptLevel } from '../../../core/models/jlpt-level';
import { enumeration } from '../../../core/records/enumeration';
import { ifPresent, lenientReader, listOf, or } from '../../../core/records/json/readers';
import {
  intOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  readJsonDoubleOrZero,
  readOptionalDouble,
  stringOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, real, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export const TranslationSourceLang = enumeration('TranslationSourceLang', ['id', 'en']);
export type TranslationSourceLang = OneOf<typeof TranslationSourceLang>;

// All scores are shares from 0 to 1.

export class TranslationPassageSummary extends record('TranslationPassageSummary', {
  id: text,
  level: JlptLevel,
  title: text,
  preview: optional(text),
  bestScore: optional(real),
  attemptCount: optional(int),
}) {}

/** A text to be said in Japanese. */
export class TranslationPassage extends record('TranslationPassage', {
  id: text,
  level: JlptLevel,
  title: text,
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
  score: real,
  phoneticScore: optional(real),
  kanjiCoverage: optional(real),
  userParagraphs: list(TranslationAnswerParagraph),
  bestScore: optional(real),
  attemptCount: optional(int),
  isNewBest: flag,
  xpEarned: int,
  /** The server has kept it. */
  persisted: flag,
  /** The learner has looked at the reference before. */
  referenceSeen: flag,
  /** In days. */
  streak: optional(int),
}) {}

export class TranslationReveal extends record('TranslationReveal', {
  referenceJp: list(text),
  bestXpFrozen: flag,
}) {}

const orEmpty = or(stringOrNull, '');
const level = or(parseJlptLevel, 'n5');
export const sourceLangFromWire = or(TranslationSourceLang.fromWire, 'id');

export const readTranslationSummaries = listOf(
  lenientReader(TranslationPassageSummary, {
    id: orEmpty,
    level,
    title: orEmpty,
    preview: stringOrNull,
    bestScore: readOptionalDouble,
    attemptCount: intOrNull,
  }),
);

export const readTranslationPassage = lenientReader(TranslationPassage, {
  id: orEmpty,
  level,
  title: orEmpty,
  sourceLang: sourceLangFromWire,
  sourceParagraphs: listOf(stringOrNull),
});

const readToken = lenientReader(TranslationAnswerToken, {
  text: orEmpty,
  correct: isTrue,
  isPunctuation: isTrue,
});

const inBreakdown = (name: string) => (_: unknown, _key: string, json: object) =>
  readOptionalDouble(mapOrEmpty(mapOrEmpty(json).scoreBreakdown)[name]);

export const readTranslationCheck = lenientReader(TranslationCheckResult, {
  score: readJsonDoubleOrZero,
  phoneticScore: inBreakdown('phoneticScore'),
  kanjiCoverage: inBreakdown('kanjiCoverage'),
  userParagraphs: listOf(lenientReader(TranslationAnswerParagraph, { tokens: listOf(readToken) })),
  bestScore: ifPresent(readJsonDoubleOrZero),
  attemptCount: intOrNull,
  isNewBest: isTrue,
  xpEarned: intOrZero,
  persisted: isTrue,
  referenceSeen: isTrue,
  streak: (value) => intOrNull(mapOrEmpty(value).current),
});

export const readTranslationReveal = lenientReader(TranslationReveal, {
  referenceJp: listOf(stringOrNull),
  bestXpFrozen: (value) => value !== false,
});
