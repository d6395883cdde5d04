import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';
import { both, type Both } from '../text/language';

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

export const LearningGoal = enumeration('LearningGoal', ['jlpt', 'casual']);
export type LearningGoal = OneOf<typeof LearningGoal>;

export const learningGoalTitles: Readonly<Record<LearningGoal, Both>> = {
  jlpt: both('Pass the JLPT', 'Lulus JLPT'),
  casual: both('Learn casually', 'Belajar santai'),
};
