import type { ReviewGrade, UndoOutcome } from '../../../core/models/flashcards';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { headlineOf } from '../data/card-content';
import type { GradedReview, ReviewLaunchRequest, StudyCard } from '../types';
import type { NextCard } from './next-card';
import type { LoadedSessionQueue } from './queue-repository';
import type { UnsentWork } from './review-repository';
import { ReviewSessionState, SessionNotice } from './review-session-state';
import { focusCardFirst, studyKeyOf } from './study-cards';

// What each event makes of the state of a session.

export function sessionStarted(
  { deck, mode, newCardAllowance }: ReviewLaunchRequest,
  now: Time,
): ReviewSessionState {
  return new ReviewSessionState({
    deck,
    mode,
    isLoading: true,
    allowance: newCardAllowance?.at(now) ?? null,
    windowStartedAt: utcDayWindow(now).start,
  });
}

export function queueLoaded(
  state: ReviewSessionState,
  { items, ...loaded }: LoadedSessionQueue,
  leadCardKey: string | null,
): ReviewSessionState {
  const queue = focusCardFirst(items, leadCardKey);
  return state.copy({ ...loaded, queue, isLoading: false, isFinished: queue.length === 0 });
}

/** Each card comes once in a session. */
export function queueGrown(
  state: ReviewSessionState,
  found: readonly StudyCard[],
): ReviewSessionState {
  const known = new Set(state.queue.map(studyKeyOf));
  const more = found.filter((item) => !known.has(studyKeyOf(item)));
  return state.copy({ queue: [...state.queue, ...more] });
}

export const newBudgetOf = ({ allowance }: ReviewSessionState): number =>
  allowance?.remainingToday ?? 0;

/** Counts the grade; the card stays the current one. There is no review when it leaves no trace. */
export function cardGraded(
  state: ReviewSessionState,
  item: StudyCard,
  grade: ReviewGrade,
  review: GradedReview | null,
): ReviewSessionState {
  const isRecalled = grade !== 'again';
  const streak = isRecalled ? state.streak + 1 : 0;
  const next = state.copy({
    lastGraded: review,
    streak,
    bestStreak: Math.max(state.bestStreak, streak),
    reviewed: state.reviewed + 1,
    recalled: state.recalled + (isRecalled ? 1 : 0),
    masteredCount: state.masteredCount + (review?.newlyMastered ? 1 : 0),
    leechCount: state.leechCount + (review?.leech ? 1 : 0),
    allowance: wasNew(review) ? (state.allowance?.spent() ?? null) : state.allowance,
  });
  return next.copy({ notice: noticeAfterGrade(next, item) });
}

const wasNew = (review: GradedReview | null) =>
  review?.mode === 'scheduled' && review.previousRow.state === 'new_';

function noticeAfterGrade(
  { lastGraded, streak, allowance }: ReviewSessionState,
  { content }: StudyCard,
): SessionNotice | null {
  if (lastGraded?.newlyMastered) return SessionNotice.mastered({ word: headlineOf(content) });
  if (lastGraded?.leech) return SessionNotice.leech();
  if (streak > 0 && streak % 5 === 0) return SessionNotice.streak({ count: streak });
  const isSpent = allowance?.remainingToday === 0 && wasNew(lastGraded);
  return isSpent ? SessionNotice.newCardsSpent() : null;
}

/** At midnight new cards may come in again. A clock that is set back brings no second day. */
export function rollDayWindow(state: ReviewSessionState, now: Time): ReviewSessionState {
  const { start, end } = utcDayWindow(now);
  if (!state.allowance || start <= (state.windowStartedAt ?? start)) return state;
  return state.copy({
    allowance: state.allowance.refilled(end),
    windowStartedAt: start,
    notice: SessionNotice.dayRolled(),
  });
}

export const nextCardShown = (
  state: ReviewSessionState,
  { index, notice }: NextCard,
): ReviewSessionState =>
  state.copy({
    index,
    isRevealed: false,
    isSubmitting: false,
    notice: notice ?? state.notice,
  });

export function workCounted(
  state: ReviewSessionState,
  { queuedReviews: queuedCount, refusedWrites: count }: UnsentWork,
): ReviewSessionState {
  const refusal = count > 0 ? SessionNotice.rejected({ count }) : null;
  return state.copy({ queuedCount, notice: state.notice ?? refusal });
}

export function undoAnswered(
  state: ReviewSessionState,
  { previousRow, grade }: GradedReview,
  outcome: UndoOutcome,
): ReviewSessionState {
  const still = state.copy({ isSubmitting: false });
  if (outcome === 'unavailable') return still.copy({ notice: SessionNotice.undoUnavailable() });
  if (outcome === 'expired') {
    return still.copy({ lastGraded: null, notice: SessionNotice.undoExpired() });
  }
  return still.copy({
    // Not simply the one before: cards may have been skipped since.
    index: state.queue.findIndex((item) => studyKeyOf(item) === previousRow.entityKey),
    isRevealed: false,
    isFinished: false,
    lastGraded: null,
    reviewed: state.reviewed - 1,
    recalled: state.recalled - (grade === 'again' ? 0 : 1),
    streak: 0,
    notice: SessionNotice.undone(),
  });
}
