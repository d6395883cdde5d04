/*
 * Describes what a learner answers and what the server reports back. An answer is either a chosen
 * index or an ordered list of fragments, and `quizWireValue` turns it into the form that is sent.
 * The readers build the level's figures and the final result from JSON, with zero, false or an
 * empty text standing in for missing simple values.
 */
import { lenientReader, listOf, or } from '../../../core/records/json/readers';
import {
  intOrZero,
  isTrue,
  jsonObjectOrNull,
  readJsonDoubleOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, real, text, unlabelled } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { QuizQuestionType } from './quiz-question';

/**
 * The index counts from 0 within the question's `choices`. Its decimal text is what grading
 * hashes, so reordering the choices would break the check.
 */
export class ChoiceAnswer extends record('ChoiceAnswer', { index: unlabelled(int) }) {}

/** The fragments of a sentence in the order of the learner. */
export class OrderAnswer extends record('OrderAnswer', { parts: list(text) }) {
  toString() {
    return `OrderAnswer(${this.parts.join(' ')})`;
  }
}
export type QuizAnswer = ChoiceAnswer | OrderAnswer;

/**
 * The tag is the record's name, unlike the camel-case keys of questions. Choice 2 is sent as the
 * number 2, an order as its list of fragments.
 */
export const quizWireValue = (answer: QuizAnswer): number | readonly string[] =>
  answer.is === 'ChoiceAnswer' ? answer.index : answer.parts;

export class QuizTypeCount extends record('QuizTypeCount', {
  type: QuizQuestionType,
  count: int,
}) {}

/** What a level has to ask. */
export class QuizMeta extends record('QuizMeta', {
  types: list(QuizTypeCount),
  maxCount: int,
  maxPerSession: int,
  /** Its questions were looked through by teachers. */
  curated: flag,
}) {}

/**
 * The wire type goes through `fromWire`, so the counts can be matched with the types offered on
 * the set-up page.
 */
export const readQuizMeta = lenientReader(QuizMeta, {
  types: listOf(
    lenientReader(QuizTypeCount, { type: QuizQuestionType.fromWire, count: intOrZero }),
  ),
  maxCount: intOrZero,
  maxPerSession: intOrZero,
  curated: isTrue,
});

export class QuizQuestionResult extends record('QuizQuestionResult', {
  questionId: text,
  correct: flag,
}) {}

class QuizStreak extends record('QuizStreak', {
  current: int,
  longest: int,
  isFirstToday: flag,
}) {}

/** What the server has counted. */
export class QuizSubmitResult extends record('QuizSubmitResult', {
  /** From 0 to 1. */
  score: real,
  correctCount: int,
  totalCount: int,
  xpEarned: int,
  results: list(QuizQuestionResult),
  streak: optional(QuizStreak),
}) {}

const readStreak = lenientReader(QuizStreak, {
  current: intOrZero,
  longest: intOrZero,
  isFirstToday: isTrue,
});

export const readQuizSubmitResult = lenientReader(QuizSubmitResult, {
  score: readJsonDoubleOrZero,
  correctCount: intOrZero,
  totalCount: intOrZero,
  xpEarned: intOrZero,
  results: listOf(
    lenientReader(QuizQuestionResult, { questionId: or(stringOrNull, ''), correct: isTrue }),
  ),
  // The object check comes first: a missing streak stays null, and `readStreak`, which would fill
  // gaps with zeros, is not called for it.
  streak: (value) => jsonObjectOrNull(value) && readStreak(value),
});
