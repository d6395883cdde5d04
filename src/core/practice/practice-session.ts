import { PracticePhase } from '../models/lesson';
import { SfxName } from '../models/senses';
import { ApiFailure } from '../network/failure';
import { enumeration } from '../records/enumeration';
import {
  anything,
  duration,
  flag,
  initial,
  int,
  list,
  map,
  optional,
  real,
  text,
  time,
  type OneOf,
  type ValueOf,
} from '../records/kinds';
import { record } from '../records/record';
import { timeText, type Duration, type Time } from '../records/time';

/** How a failed practice request is explained to the learner. */
export const PracticeStatus = enumeration('PracticeStatus', [
  'invalidRequest',
  'signedOut',
  'missing',
  'sessionOver',
  'alreadyAnswered',
  'challengeUsed',
  'outsideRange',
  'slowDown',
  'ourFault',
]);
export type PracticeStatus = OneOf<typeof PracticeStatus>;

/** Where a practice message is shown. */
const PracticePlacement = enumeration('PracticePlacement', ['inline', 'screen']);
type PracticePlacement = OneOf<typeof PracticePlacement>;

const PracticeTone = enumeration('PracticeTone', ['info', 'warn', 'danger']);
type PracticeTone = OneOf<typeof PracticeTone>;

export const PracticeRecovery = enumeration('PracticeRecovery', [
  'none',
  'dismiss',
  'retry',
  'restart',
  'widenRange',
  'signIn',
  'goBack',
]);
export type PracticeRecovery = OneOf<typeof PracticeRecovery>;

export class PracticeItemResult extends record('PracticeItemResult', {
  correct: flag,
  /** The share of the item's point that the answer earned, from 0 to 1. */
  credit: real,
}) {}

/** A fixed one limits the session; a sliding one begins anew with each answer. */
export class SessionDeadline extends record('SessionDeadline', {
  anchor: time,
  window: duration,
  sliding: initial(flag, false),
}) {
  get deadline(): Time {
    return this.anchor + this.window;
  }
  toString() {
    return `SessionDeadline(deadline: ${timeText(this.deadline)}, sliding: ${this.sliding})`;
  }
}

/** How long a session waits for the next answer; the server goes by the same. */
export const answerWindow: Duration = 30 * 60_000;

/** For a session whose answers the server counts. */
export const answerDeadline = (now: Time): SessionDeadline =>
  new SessionDeadline({ anchor: now, window: answerWindow, sliding: true });

/** How a refusal is presented, and whether the session survives it. */
export class PracticeStatusShape extends record('PracticeStatusShape', {
  status: PracticeStatus,
  placement: PracticePlacement,
  tone: PracticeTone,
  recovery: PracticeRecovery,
  keepsSession: flag,
}) {
  toString() {
    return `PracticeStatusShape(${this.status})`;
  }
}

/** What an answer sounds like, and how many were right in a row with it. */
export class SessionAnswerCues extends record('SessionAnswerCues', {
  cues: list(SfxName),
  streak: int,
}) {
  toString() {
    return `SessionAnswerCues(${this.cues.join(', ')}, streak: ${this.streak})`;
  }
}

/**
 * The kind of session over one kind of items; a new one is in its set-up:
 *
 *     export class QuizSession extends practiceSession<QuizQuestion>('QuizQuestion') {}
 */
export function practiceSession<Item>(itemName: string) {
  return record(`PracticeSessionState<${itemName}>`, {
    /** In the order in which they are asked. */
    items: initial(list(anything<Item>()), []),
    phase: initial(PracticePhase, 'setup'),
    index: initial(int, 0),
    /** By the index of the item. */
    results: initial(map(int, PracticeItemResult), new Map()),
    startedAt: optional(time),
    endedAt: optional(time),
    deadline: optional(SessionDeadline),
    /** Names the submission that is on its way. */
    submitKey: optional(text),
    /** The same, kept for another try: the server then counts the answers once. */
    heldKey: optional(text),
    /** Right answers in a row. */
    streak: initial(int, 0),
    status: optional(PracticeStatusShape),
    failure: optional(ApiFailure),
  });
}

export interface PracticeSessionState<Item = unknown> extends ValueOf<
  ReturnType<typeof practiceSession<Item>>
> {}
