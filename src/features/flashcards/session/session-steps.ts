import type { CardRow } from '../../../core/data/tables/schema';
import type { ReviewGrade } from '../../../core/models/flashcards';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { canBePaused } from '../data/review-decks';
import { newCardGate, totalOf, type NewBudget } from '../scheduler/new-budget';
import { longestQueue } from '../scheduler/review-queue';
import type { GradedReview, ReviewLaunchRequest, StudyCard } from '../types';
import type { LoadedSessionQueue } from './queue-repository';
import type { UnsentWork } from './review-repository';
import { ReviewSessionState, SessionNotice, type NextCard } from './review-session-state';
import { focusCardFirst, studyKeyOf } from './study-cards';
import type { UndoOutcome } from './undo';

// What each event makes of the state of a session.

export function sessionStarted(
  { deck, mode, newCardAllowance, grammarAllowance }: ReviewLaunchRequest,
  now: Time,
): ReviewSessionState {
  return new ReviewSessionState({
    deck,
    mode,
    isLoading: true,
    allowance: newCardAllowance?.at(now) ?? null,
    grammarAllowance: grammarAllowance?.at(now) ?? null,
    windowStartedAt: utcDayWindow(now).start,
  });
}

export function queueLoaded(
  state: ReviewSessionState,
  { items, ...loaded }: LoadedSessionQueue,
  { leadCardKey }: ReviewLaunchRequest,
): ReviewSessionState {
  const queue = focusCardFirst(items, leadCardKey);
  return state.copy({
    ...loaded,
    queue,
    isLoading: false,
    isFinished: queue.length === 0,
  });
}

/**
 * Each card comes once in a session. The new ones were looked for under the budget of a moment ago:
 * those that stand in the queue already take their places first.
 */
export function queueGrown(
  state: ReviewSessionState,
  found: readonly StudyCard[],
): ReviewSessionState {
  const known = new Set(state.queue.map(studyKeyOf));
  const mayCome = newCardGate(newBudgetOf(state));
  for (const { card } of state.queue.slice(state.index)) mayCome(card);
  const more = found.filter((item) => !known.has(studyKeyOf(item)) && mayCome(item.card));
  return state.copy({ queue: [...state.queue, ...more].slice(0, longestQueue) });
}

export const newBudgetOf = ({ allowance, grammarAllowance }: ReviewSessionState): NewBudget => ({
  cards: allowance?.remainingToday ?? 0,
  grammar: grammarAllowance?.remainingToday ?? 0,
});

/** The next card does not wait for the store. `reviewStored` counts the review, and tells what it brings. */
export function cardGraded(
  state: ReviewSessionState,
  grade: ReviewGrade,
  { index }: NextCard,
): ReviewSessionState {
  const isRecalled = grade !== 'again';
  const streak = isRecalled ? state.streak + 1 : 0;
  return cardShown(state, {
    index,
    leaving: state.index,
    isFinished: index >= state.queue.length,
    streak,
    bestStreak: Math.max(state.bestStreak, streak),
    graded: [...state.graded, ...state.queue.slice(state.index, state.index + 1)],
    recalled: state.recalled + (isRecalled ? 1 : 0),
  });
}

export const cardPassedOver = (
  state: ReviewSessionState,
  { index, notice }: NextCard,
): ReviewSessionState =>
  cardShown(state, { index, notice, isFinished: index >= state.queue.length });

const cardShown = (
  state: ReviewSessionState,
  changes: Parameters<ReviewSessionState['copy']>[0],
): ReviewSessionState =>
  state.copy({
    turn: state.turn + 1,
    isRevealed: false,
    isEnding: false,
    next: null,
    leaving: null,
    ...changes,
  });

/** The device could not keep the grade: its card is back with the answer, as if it had not been given. */
export const gradeLost = (
  state: ReviewSessionState,
  before: ReviewSessionState,
): ReviewSessionState =>
  cardShown(state, {
    ...countsOf(before),
    next: before.next,
    isRevealed: true,
    lost: state.lost + 1,
  });

/** All that a grade changes. */
const countsOf = (state: ReviewSessionState) => {
  const { index, isFinished, streak, bestStreak, reviewed, graded, recalled } = state;
  const { masteredCount, leechCount, allowance, grammarAllowance } = state;
  const counts = { masteredCount, leechCount, allowance, grammarAllowance };
  return { index, isFinished, streak, bestStreak, reviewed, graded, recalled, ...counts };
};

/** There is no review when the grade leaves no trace. `skipped` tells of cards after it. */
export function reviewStored(
  state: ReviewSessionState,
  item: StudyCard,
  review: GradedReview | null,
  skipped: SessionNotice | null,
): ReviewSessionState {
  const next = state.copy({
    lastGraded: review,
    reviewed: state.reviewed + 1,
    masteredCount: state.masteredCount + (review?.newlyMastered ? 1 : 0),
    leechCount: state.leechCount + (review?.leech ? 1 : 0),
    ...(wasNew(review) && newCardCounted(state, item.card, 'spent')),
  });
  return next.copy({ notice: skipped ?? noticeAfterGrade(next, item) });
}

const wasNew = (review: GradedReview | null) =>
  review?.mode === 'scheduled' && review.previousRow.state === 'new_';

const newCardCounted = (
  { allowance, grammarAllowance }: ReviewSessionState,
  { kind }: CardRow,
  change: 'spent' | 'regained',
): Partial<Pick<ReviewSessionState, 'allowance' | 'grammarAllowance'>> =>
  kind === 'grammar'
    ? { grammarAllowance: grammarAllowance?.[change]() ?? null }
    : { allowance: allowance?.[change]() ?? null };

function noticeAfterGrade(
  state: ReviewSessionState,
  { content, card }: StudyCard,
): SessionNotice | null {
  const { lastGraded, streak } = state;
  if (lastGraded?.newlyMastered) return SessionNotice.mastered({ word: content.headline });
  if (lastGraded?.leech) return SessionNotice.leech({ isPaused: canBePaused(card) });
  if (streak > 0 && streak % 5 === 0) return SessionNotice.streak({ count: streak });
  return wasLastNewCard(state) ? SessionNotice.newCardsSpent() : null;
}

/** Whether the card graded last was the last new one of the day. */
export function wasLastNewCard(state: ReviewSessionState): boolean {
  const hasAllowance = (state.allowance ?? state.grammarAllowance) !== null;
  return hasAllowance && totalOf(newBudgetOf(state)) === 0 && wasNew(state.lastGraded);
}

/** At midnight new cards may come in again. A clock that is set back brings no second day. */
export function rollDayWindow(state: ReviewSessionState, now: Time): ReviewSessionState {
  const { start, end } = utcDayWindow(now);
  const { allowance, grammarAllowance, windowStartedAt } = state;
  const isNextDay = start > (windowStartedAt ?? start);
  if (!isNextDay || !(allowance ?? grammarAllowance)) return state;
  return state.copy({
    allowance: allowance?.refilled(end) ?? null,
    grammarAllowance: grammarAllowance?.refilled(end) ?? null,
    windowStartedAt: start,
    notice: SessionNotice.dayRolled(),
  });
}

export function workCounted(
  state: ReviewSessionState,
  { queuedReviews: queuedCount, refusedWrites: count }: UnsentWork,
): ReviewSessionState {
  const refusal = count > 0 ? SessionNotice.rejected({ count }) : null;
  return state.copy({ queuedCount, notice: state.notice ?? refusal });
}

/** Shows the card of a grade again, as if the grade had not been given. */
export function gradeTakenBack(
  state: ReviewSessionState,
  review: GradedReview,
): ReviewSessionState {
  const { previousRow, grade, newlyMastered, leech } = review;
  return cardShown(state, {
    // Not simply the one before: cards may have been skipped since.
    index: state.queue.findIndex((item) => studyKeyOf(item) === previousRow.entityKey),
    isFinished: false,
    lastGraded: null,
    reviewed: state.reviewed - 1,
    graded: state.graded.filter((item) => studyKeyOf(item) !== previousRow.entityKey),
    recalled: state.recalled - (grade === 'again' ? 0 : 1),
    masteredCount: state.masteredCount - (newlyMastered ? 1 : 0),
    leechCount: state.leechCount - (leech ? 1 : 0),
    streak: 0,
    ...(wasNew(review) && newCardCounted(state, previousRow, 'regained')),
  });
}

export const undoCameTooLate = (state: ReviewSessionState): ReviewSessionState =>
  state.copy({ lastGraded: null, notice: SessionNotice.undoExpired() });

/** A grade that could not be taken back stands: the session goes on with the card of `before`. */
export function undoAnswered(
  state: ReviewSessionState,
  before: ReviewSessionState,
  outcome: UndoOutcome,
  isOffline: boolean,
): ReviewSessionState {
  const isUndone = outcome === 'withdrawnLocally' || outcome === 'revertedOnServer';
  if (isUndone) return state.copy({ notice: SessionNotice.undone() });
  const stands = cardShown(state, countsOf(before));
  if (outcome === 'expired') return undoCameTooLate(stands);
  const notice = SessionNotice.undoUnavailable({ isOffline });
  return stands.copy({ lastGraded: before.lastGraded, notice });
}
