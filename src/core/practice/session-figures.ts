import { percentOfScoreTotal } from '../design/components/score';
import type { Duration, Time } from '../records/time';
import type { PracticeSessionState, SessionDeadline } from './practice-session';

export const currentItem = <Item>({ items, index }: PracticeSessionState<Item>): Item | null =>
  items[index] ?? null;

export const currentItemAnswered = ({ results, index }: PracticeSessionState): boolean =>
  results.has(index);

export const isOnLastPracticeItem = ({ items, index }: PracticeSessionState): boolean =>
  index >= items.length - 1;

export const correctResultCount = ({ results }: PracticeSessionState): number =>
  Array.from(results.values()).filter(({ correct }) => correct).length;

/** Up to the end of the session, or to now; null when it has not begun. */
export function practiceElapsed(
  { startedAt, endedAt }: PracticeSessionState,
  now: Time,
): Duration | null {
  const elapsed = startedAt === null ? -1 : (endedAt ?? now) - startedAt;
  return elapsed < 0 ? null : elapsed;
}

const practiceTotalCredit = ({ results }: PracticeSessionState): number =>
  Array.from(results.values()).reduce((sum, { credit }) => sum + credit, 0);

/** Of all items: one that was never answered counts as wrong. Null before the first answer. */
export const practiceScorePercent = (session: PracticeSessionState): number | null =>
  session.results.size === 0
    ? null
    : percentOfScoreTotal(session.items.length, practiceTotalCredit(session));

export const takesAnswers = ({ phase }: PracticeSessionState): boolean =>
  phase === 'running' || phase === 'feedback';

/** Whether who leaves now loses answers. */
export const practiceHasProgressAtRisk = (session: PracticeSessionState): boolean =>
  session.phase === 'submitting' || (takesAnswers(session) && session.results.size > 0);

/** Whether nobody answered in time, and that has ended it. */
export const isTimeUp = ({ deadline, endedAt }: PracticeSessionState): boolean =>
  deadline !== null && endedAt !== null && deadlinePassedAt(deadline, endedAt);

export const deadlinePassedAt = ({ deadline }: SessionDeadline, now: Time): boolean =>
  now >= deadline;
