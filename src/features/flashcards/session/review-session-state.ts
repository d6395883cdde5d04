import type { StorageProblem } from '../../../core/data/database/storage-error';
import { ReviewDeck } from '../../../core/models/card-kinds';
import { family } from '../../../core/records/family';
import {
  anything,
  flag,
  initial,
  int,
  list,
  optional,
  text,
  time,
  type OneOf,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { Time } from '../../../core/records/time';
import { defaultSchedulerConfig, SchedulerConfig } from '../scheduler/scheduler-config';
import { NewCardAllowance, ReviewMode, type GradedReview, type StudyCard } from '../types';
import { canUndoAt } from './undo';

/** Something to tell the learner once. */
export const SessionNotice = family('SessionNotice', {
  undone: {},
  undoExpired: {},
  /** The server has not taken it back, perhaps for want of a connection. It can be tried again. */
  undoUnavailable: { isOffline: flag },
  cardSuspended: {},
  cardRemoved: {},
  newCardsSpent: {},
  dayRolled: {},
  /** So many changes were refused by the server. */
  rejected: { count: int },
  mastered: { word: text },
  leech: { isPaused: flag },
  streak: { count: int },
});
export type SessionNotice = OneOf<typeof SessionNotice>;

export interface NextCard {
  /** Behind the last card when there is none left. */
  readonly index: number;
  /** Why cards before it were left out. */
  readonly notice: SessionNotice | null;
}

export class ReviewSessionState extends record('ReviewSessionState', {
  deck: initial(ReviewDeck, 'all'),
  mode: initial(ReviewMode, 'scheduled'),
  /** It only grows. */
  queue: initial(list(anything<StudyCard>()), []),
  /** Which card is shown; behind the last one when there is none left. */
  index: initial(int, 0),
  isRevealed: initial(flag, false),
  /** Found while the learner looks at the answer, so that it is ready when that is graded. */
  next: optional(anything<NextCard>()),
  /** The card just graded, until the one that is shown has been turned. */
  leaving: optional(int),
  /** The last card known was graded, and what follows is not there yet. */
  isEnding: initial(flag, false),
  /** Counts the cards that were shown. One that comes back begins anew. */
  turn: initial(int, 0),
  isLoading: initial(flag, false),
  isFinished: initial(flag, false),
  scheduler: initial(SchedulerConfig, defaultSchedulerConfig),
  /** What an undo would take back. */
  lastGraded: optional(anything<GradedReview>()),
  /** New cards of today: words and kana, and those of grammar. */
  allowance: optional(NewCardAllowance),
  grammarAllowance: optional(NewCardAllowance),
  /** When the day of the allowances began. */
  windowStartedAt: optional(time),
  /** Those that are safe on the device. */
  reviewed: initial(int, 0),
  /** What was graded, in its order. */
  graded: initial(list(anything<StudyCard>()), []),
  recalled: initial(int, 0),
  /** How many grades the device could not keep. */
  lost: initial(int, 0),
  masteredCount: initial(int, 0),
  leechCount: initial(int, 0),
  streak: initial(int, 0),
  bestStreak: initial(int, 0),
  /** Reviews that wait for a connection. */
  queuedCount: initial(int, 0),
  isFromCache: initial(flag, false),
  /** The queue is empty only because the cards have not reached this device: no reason for praise. */
  mirrorIsEmpty: initial(flag, false),
  /** When there will be something to review again; null while there is. */
  nextDueAt: optional(time),
  /** When the next new cards come, if some are left for another day. */
  nextNewAt: optional(time),
  /** After its last card: some are due again, or another draw can be taken. */
  hasMore: initial(flag, false),
  swipeToGrade: initial(flag, false),
  notice: optional(SessionNotice),
  /** Why the cards could not be read. */
  failure: optional(anything<StorageProblem>()),
}) {}

export const currentCardOf = ({ queue, index }: ReviewSessionState): StudyCard | null =>
  queue[index] ?? null;

export const canUndoNow = ({ lastGraded }: ReviewSessionState, now: Time): boolean =>
  lastGraded !== null && canUndoAt(lastGraded, now);

/** Null before the first grade. */
export const recalledPercent = ({ reviewed, recalled }: ReviewSessionState): number | null =>
  reviewed === 0 ? null : Math.round((recalled / reviewed) * 100);

/** Nothing lies below the card that is shown. More may still be found. */
export const isLastKnown = ({ next, index, queue }: ReviewSessionState): boolean =>
  (next?.index ?? index + 1) >= queue.length;

/** Such a card is gone: its grade is stored, and what follows is not there yet. */
export const isLastLeaving = ({ leaving, index }: ReviewSessionState): boolean => leaving === index;

/** Those that were graded, and those still to come. */
export const sessionTotal = ({ graded, queue, index }: ReviewSessionState): number =>
  graded.length + queue.length - index;
