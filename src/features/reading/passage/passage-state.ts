import { textState } from '../../../core/practice/text/text-state';
import {
  anything,
  flag,
  initial,
  int,
  list,
  map,
  optional,
  text,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { ComprehensionQuestion, ReadingPassage } from '../data/passage';
import type { ComprehensionResult, ReadingResult } from '../data/reading-results';

export class PassageState extends record('PassageState', {
  ...textState<ReadingPassage, ReadingResult>('ReadingPassage'),
  /** They are answered beside the session. */
  questions: initial(list(anything<ComprehensionQuestion>()), []),
  /** The places of the choices, by the ids of their questions. */
  answers: initial(map(text, int), new Map()),
  /** As long as it is there, the answers stay as they are. */
  comprehension: optional(anything<ComprehensionResult>()),
  isGrading: initial(flag, false),
  /** They are safe on this device, and the result comes later. */
  isWaiting: initial(flag, false),
}) {}

export const unansweredCount = ({ questions, answers }: PassageState): number =>
  Math.max(questions.length - answers.size, 0);

export const canGradeComprehension = (state: PassageState): boolean =>
  state.questions.length > 0 &&
  unansweredCount(state) === 0 &&
  !state.isGrading &&
  !state.comprehension;
