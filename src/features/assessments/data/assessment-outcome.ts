import { enumeration } from '../../../core/records/enumeration';
import {
  droppingReader,
  lenientReader,
  listOf,
  needed,
  or,
} from '../../../core/records/json/readers';
import {
  booleanOrNull,
  isTrue,
  jsonObjectOrNull,
  mapOrEmpty,
  readJsonDouble,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';
import {
  duration,
  flag,
  int,
  list,
  optional,
  real,
  text,
  type OneOf,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export const AssessmentKind = enumeration('AssessmentKind', {
  lessonCheck: 'lesson_check',
  unitTestOut: 'unit_test_out',
  unitCheckpoint: 'unit_checkpoint',
  milestoneExam: 'milestone_exam',
  unknown: '',
});
export type AssessmentKind = OneOf<typeof AssessmentKind>;

/** What would have been right. */
export class AnswerReveal extends record('AnswerReveal', {
  correctIndex: optional(int),
  acceptedAnswers: list(text),
  modelAnswer: optional(text),
  modelReading: optional(text),
}) {}

/** What became of one question. */
export class QuestionBreakdown extends record('QuestionBreakdown', {
  questionId: text,
  type: text,
  /** Else it was only for practice. */
  gradable: flag,
  correct: optional(flag),
  /** The share of its point that the answer earned, from 0 to 1. */
  credit: optional(real),
  partsCorrect: optional(int),
  partsTotal: optional(int),
  explanation: optional(text),
  reveal: optional(AnswerReveal),
}) {}

class SectionResult extends record('SectionResult', {
  sectionId: text,
  score: optional(int),
  correct: optional(int),
  total: optional(int),
}) {}

export class AttemptTiming extends record('AttemptTiming', {
  totalMs: int,
  average: duration,
  withinLimitCount: int,
  questionCount: int,
}) {}

export class AttemptResult extends record('AttemptResult', {
  assessmentId: optional(text),
  kind: AssessmentKind,
  /** In percent. */
  score: optional(int),
  passed: flag,
  gradableCount: int,
  correctCount: int,
  totalCount: int,
  isNewBest: flag,
  isFirstPass: flag,
  breakdown: list(QuestionBreakdown),
  sectionResults: list(SectionResult),
  timing: optional(AttemptTiming),
}) {}

export class UnlockedItem extends record('UnlockedItem', { ref: text, title: text }) {}

class AttemptStreak extends record('AttemptStreak', {
  current: int,
  longest: int,
  incrementedToday: flag,
}) {}

/** How an attempt went, and what it has brought. */
export class AssessmentOutcome extends record('AssessmentOutcome', {
  result: AttemptResult,
  xpAwarded: int,
  totalXp: int,
  newlyUnlocked: list(UnlockedItem),
  badgesAwarded: list(text),
  streak: optional(AttemptStreak),
}) {}

const readReveal = lenientReader(AnswerReveal, {
  correctIndex: readJsonInt,
  acceptedAnswers: listOf(textOrNull),
  modelAnswer: stringOrNull,
  modelReading: stringOrNull,
});

function revealOrNull(value: unknown): AnswerReveal | null {
  const reveal = readReveal(value);
  const { correctIndex, acceptedAnswers, modelAnswer, modelReading } = reveal;
  const saysSomething = correctIndex !== null || acceptedAnswers.length > 0;
  return saysSomething || modelAnswer || modelReading ? reveal : null;
}

const partOf =
  (key: string) =>
  (_: unknown, _key: string, { parts }: { readonly parts?: unknown }) =>
    readJsonInt(mapOrEmpty(parts)[key]);

const readBreakdown = droppingReader(QuestionBreakdown, {
  questionId: needed(stringOrNull),
  type: or(stringOrNull, ''),
  gradable: isTrue,
  correct: booleanOrNull,
  credit: readJsonDouble,
  partsCorrect: partOf('correct'),
  partsTotal: partOf('total'),
  explanation: stringOrNull,
  reveal: revealOrNull,
});

const readTiming = lenientReader(AttemptTiming, {
  totalMs: readJsonIntOrZero,
  average: (_, _key, { avgMs }) => readJsonIntOrZero(avgMs),
  withinLimitCount: readJsonIntOrZero,
  questionCount: readJsonIntOrZero,
});

const readResult = lenientReader(AttemptResult, {
  assessmentId: stringOrNull,
  kind: AssessmentKind.fromWire,
  score: readJsonInt,
  passed: isTrue,
  gradableCount: readJsonIntOrZero,
  correctCount: readJsonIntOrZero,
  totalCount: readJsonIntOrZero,
  isNewBest: isTrue,
  isFirstPass: isTrue,
  breakdown: listOf(readBreakdown),
  sectionResults: listOf(
    droppingReader(SectionResult, {
      sectionId: needed(stringOrNull),
      score: readJsonInt,
      correct: readJsonInt,
      total: readJsonInt,
    }),
  ),
  timing: (value) => jsonObjectOrNull(value) && readTiming(value),
});

const readStreak = lenientReader(AttemptStreak, {
  current: readJsonIntOrZero,
  longest: readJsonIntOrZero,
  incrementedToday: isTrue,
});

export const readAssessmentOutcome = lenientReader(AssessmentOutcome, {
  result: readResult,
  xpAwarded: readJsonIntOrZero,
  totalXp: readJsonIntOrZero,
  newlyUnlocked: listOf(
    droppingReader(UnlockedItem, { ref: needed(stringOrNull), title: needed(stringOrNull) }),
  ),
  badgesAwarded: listOf(textOrNull),
  streak: (value) => jsonObjectOrNull(value) && readStreak(value),
});
