import type { ReviewGrade } from '../../../core/models/flashcards';
import type { MascotState } from '../../../core/models/mascot';
import type { SessionNotice } from './review-session-state';

/** So many right answers in a row are a pity to lose. */
const longStreak = 5;

const reactions = {
  hard: 'effortThinking',
  good: 'winCorrect',
  easy: 'winCorrectFast',
} as const satisfies Record<Exclude<ReviewGrade, 'again'>, MascotState>;

/** `streak` counts the right answers before this one. */
export function reactionTo(grade: ReviewGrade, streak: number): MascotState {
  if (grade !== 'again') return reactions[grade];
  return streak >= longStreak ? 'loseStreakBroken' : 'loseWrong';
}

export const noticeReactions: { readonly [K in SessionNotice['is']]?: MascotState } = {
  streak: 'econStreakMilestone',
  mastered: 'winMasteryUp',
};
