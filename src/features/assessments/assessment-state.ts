import { ApiFailure } from '../../core/network/failure';
import { enumeration } from '../../core/records/enumeration';
import {
  anything,
  duration,
  flag,
  initial,
  int,
  map,
  optional,
  text,
  time,
  type OneOf,
} from '../../core/records/kinds';
import { record } from '../../core/records/record';
import type { Time } from '../../core/records/time';
import { AssessmentOutcome } from './data/assessment-outcome';
import { AssessmentPaper, type AssessmentAnswer } from './data/assessment-paper';
import type { AssessmentQuestion } from './data/assessment-question';

const AssessmentPhase = enumeration('AssessmentPhase', [
  'intro',
  'loading',
  'answering',
  'submitting',
  'done',
  'expired',
]);
type AssessmentPhase = OneOf<typeof AssessmentPhase>;

/** For slow connections, beyond the time for the questions. */
const grace = 90_000;

/** The time for a whole paper, by the server's clock. */
export class AssessmentWindow extends record('AssessmentWindow', {
  startedAt: time,
  perQuestion: duration,
  questionCount: int,
}) {
  get attemptTimeWithGrace() {
    return this.perQuestion * this.questionCount + grace;
  }
  isPastDeadline(now: Time): boolean {
    return now >= this.startedAt + this.attemptTimeWithGrace;
  }
}

export function timedWindowFrom(paper: AssessmentPaper, startedAt: Time): AssessmentWindow | null {
  const { perQuestionSeconds, questions } = paper;
  if (perQuestionSeconds === null) return null;
  const perQuestion = perQuestionSeconds * 1000;
  return new AssessmentWindow({ startedAt, perQuestion, questionCount: questions.length });
}

/** All maps go by the id of the question. */
export class AssessmentState extends record('AssessmentState', {
  phase: initial(AssessmentPhase, 'loading'),
  paper: optional(AssessmentPaper),
  /** Null where there is no hurry. */
  window: optional(AssessmentWindow),
  answers: initial(map(text, anything<AssessmentAnswer>()), new Map()),
  selfGrades: initial(map(text, flag), new Map()),
  /** In milliseconds. */
  timings: initial(map(text, int), new Map()),
  index: initial(int, 0),
  outcome: optional(AssessmentOutcome),
  /** It is safe on this device, and its result comes later. */
  isWaiting: initial(flag, false),
  draftInFlight: initial(flag, false),
  /** Something was answered since the draft left. */
  draftDirty: initial(flag, false),
  draftSaved: initial(flag, false),
  failure: optional(ApiFailure),
}) {}

const questionsOf = ({ paper }: AssessmentState) => paper?.questions ?? [];

export const assessmentQuestionCount = (state: AssessmentState): number =>
  questionsOf(state).length;

export const currentAssessmentQuestion = (state: AssessmentState): AssessmentQuestion | null =>
  questionsOf(state)[state.index] ?? null;

export function unansweredQuestionCount(state: AssessmentState): number {
  const { answers, selfGrades } = state;
  const isAnswered = ({ id }: AssessmentQuestion) =>
    (answers.get(id) ?? '') !== '' || selfGrades.has(id);
  return questionsOf(state).filter((question) => !isAnswered(question)).length;
}

export const isOnLastQuestion = (state: AssessmentState): boolean =>
  state.index >= assessmentQuestionCount(state) - 1;

export function hasUnsubmittedProgress(state: AssessmentState): boolean {
  const { phase, isWaiting, answers, selfGrades } = state;
  const isOver = phase === 'done' || phase === 'expired' || isWaiting;
  return !isOver && answers.size + selfGrades.size > 0;
}
