import {
  anything,
  flag,
  initial,
  int,
  list,
  map,
  optional,
  text,
  type ValueOf,
} from '../../../core/records/kinds';
import type { ComprehensionQuestion } from '../data/passage';
import type { ComprehensionResult } from '../data/reading-results';

/** What the page of a text knows of the questions about it. They are answered beside its session. */
export const questionsState = {
  questions: initial(list(anything<ComprehensionQuestion>()), []),
  /** The places of the choices, by the ids of their questions. */
  answers: initial(map(text, int), new Map()),
  /** As long as it is there, the answers stay as they are. */
  comprehension: optional(anything<ComprehensionResult>()),
  isGrading: initial(flag, false),
  /** They are safe on this device, and the result comes later. */
  isWaiting: initial(flag, false),
};

type QuestionsState = {
  readonly [K in keyof typeof questionsState]: ValueOf<(typeof questionsState)[K]>;
};

export const unansweredCount = ({ questions, answers }: QuestionsState): number =>
  Math.max(questions.length - answers.size, 0);

export const canGradeComprehension = (state: QuestionsState): boolean =>
  state.questions.length > 0 &&
  unansweredCount(state) === 0 &&
  !state.isGrading &&
  !state.comprehension;
