import { ApiFailure } from '../../../core/network/failure';
import { practiceSession } from '../../../core/practice/practice-session';
import { currentItem } from '../../../core/practice/session-figures';
import { flag, initial, int, list, map, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { ComprehensionQuestion, type ReadingPassage } from '../data/passage';
import { ComprehensionResult, ReadingResult } from '../data/reading-results';

/** Its one item is the text. Questions about it are answered beside the session. */
class PassageSession extends practiceSession<ReadingPassage>('ReadingPassage') {}

export class PassageState extends record('PassageState', {
  session: initial(PassageSession, new PassageSession({ phase: 'loading' })),
  /** What was typed before, also by a guest who has signed in since. */
  typed: initial(text, ''),
  /** Why the text is the one that this device had kept. */
  stale: optional(ApiFailure),
  check: optional(ReadingResult),
  questions: initial(list(ComprehensionQuestion), []),
  /** The places of the choices, by the ids of their questions. */
  answers: initial(map(text, int), new Map()),
  /** As long as it is there, the answers stay as they are. */
  comprehension: optional(ComprehensionResult),
  isGrading: initial(flag, false),
  /** They are safe on this device, and the result comes later. */
  isWaiting: initial(flag, false),
}) {}

export const passageOf = ({ session }: PassageState): ReadingPassage | null => currentItem(session);

export const hasCheckInFlight = ({ session }: PassageState): boolean => session.submitKey !== null;

export const unansweredCount = ({ questions, answers }: PassageState): number =>
  Math.max(questions.length - answers.size, 0);

export const canGradeComprehension = (state: PassageState): boolean =>
  state.questions.length > 0 &&
  unansweredCount(state) === 0 &&
  !state.isGrading &&
  !state.comprehension;
