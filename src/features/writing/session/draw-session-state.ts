import { PracticePhase } from '../../../core/models/lesson';
import { ApiFailure } from '../../../core/network/failure';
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
import type { CharacterStrokes } from '../../../core/strokes/parse-strokes';
import { StrokeDataMissing } from '../../../core/strokes/stroke-source';
import { DrawAttemptSaved, DrawCatalogEntry, DrawSessionItem } from '../data/draw-records';

/** Judged on the device, for somebody without an account. */
export class DrawAttemptLocal extends record('DrawAttemptLocal', { passed: flag }) {}

/** Safe on this device, and judged there until the server says more. */
export class DrawAttemptKept extends record('DrawAttemptKept', {
  passed: flag,
  /** Comes with the connection; null when the server refuses the attempt. */
  verdict: anything<Promise<DrawAttemptSaved | null>>(),
}) {}

/** Neither the server nor the device has it. */
export class DrawAttemptUnsaved extends record('DrawAttemptUnsaved', {}) {}

export type DrawAttemptOutcome =
  | DrawAttemptSaved
  | DrawAttemptLocal
  | DrawAttemptKept
  | DrawAttemptUnsaved;

export class DrawTally extends record('DrawTally', {
  /** With a verdict. */
  attempts: initial(int, 0),
  passed: initial(int, 0),
  mastered: initial(int, 0),
  leveledUp: initial(int, 0),
  skipped: initial(int, 0),
  xpEarned: initial(int, 0),
  unsaved: initial(int, 0),
}) {}

export class DrawSessionState extends record('DrawSessionState', {
  phase: initial(PracticePhase, 'setup'),
  sessionId: optional(text),
  items: initial(list(DrawSessionItem), []),
  /** By character. */
  catalog: initial(map(text, DrawCatalogEntry), new Map()),
  index: initial(int, 0),
  /** Of the current character, once they are there. */
  strokes: optional(anything<CharacterStrokes>()),
  /** Nobody has drawn them, or they cannot be had without a connection. */
  strokesFailure: optional(anything<StrokeDataMissing | ApiFailure>()),
  tally: initial(DrawTally, new DrawTally({})),
  /** Why the session could not begin. */
  failure: optional(ApiFailure),
  /** The current character has a verdict. */
  attemptRecorded: initial(flag, false),
  /** Nobody is signed in: the device judges, and nothing is sent. */
  localOnly: initial(flag, false),
}) {}

export const currentDrawItem = ({ items, index }: DrawSessionState): DrawSessionItem | null =>
  items[index] ?? null;

/** What is known of the current character; the session alone knows little more than its name. */
export function currentDrawEntry(state: DrawSessionState): DrawCatalogEntry | null {
  const item = currentDrawItem(state);
  if (!item) return null;
  const { character: char, script } = item;
  return state.catalog.get(char) ?? new DrawCatalogEntry({ char, script });
}

export const isLastDrawItem = ({ items, index }: DrawSessionState): boolean =>
  index >= items.length - 1;

/** Counts what became of an attempt. */
export function tallied(tally: DrawTally, outcome: DrawAttemptOutcome): DrawTally {
  if (outcome.is === 'DrawAttemptUnsaved') return tally.copy({ unsaved: tally.unsaved + 1 });
  const counted = tally.copy({
    attempts: tally.attempts + 1,
    passed: tally.passed + Number(outcome.passed),
  });
  return outcome.is === 'DrawAttemptSaved' ? withGains(counted, outcome) : counted;
}

/** What only the server can tell of an attempt. */
export const withGains = (
  tally: DrawTally,
  { masteryAchieved, leveledUp, xpEarned }: DrawAttemptSaved,
): DrawTally =>
  tally.copy({
    mastered: tally.mastered + Number(masteryAchieved),
    leveledUp: tally.leveledUp + Number(leveledUp),
    xpEarned: tally.xpEarned + xpEarned,
  });
