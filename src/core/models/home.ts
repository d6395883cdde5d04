/*
 * Names what the home screen can celebrate, list and stress, and what a learner studies for.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const HomeCelebration = enumeration('HomeCelebration', [
  'dailyGoal',
  'streakMilestone',
  'levelUp',
]);
export type HomeCelebration = OneOf<typeof HomeCelebration>;

export const HomeChecklistKey = enumeration('HomeChecklistKey', [
  'lesson',
  'kana',
  'collect',
  'xp',
]);
export type HomeChecklistKey = OneOf<typeof HomeChecklistKey>;

export const HomeCardTone = enumeration('HomeCardTone', ['quiet', 'raised', 'urgent']);
export type HomeCardTone = OneOf<typeof HomeCardTone>;

/**
 * learning-goal.ts declares the same name with the same two members, so a new goal has to go into
 * both, and an import should be checked for its path.
 */
export const LearningGoal = enumeration('LearningGoal', ['jlpt', 'casual']);
export type LearningGoal = OneOf<typeof LearningGoal>;
