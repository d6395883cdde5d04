import type { LearningGoal } from '../models/learning-goal';
import { both, type Both } from './language';

export const learningGoalTitles: Readonly<Record<LearningGoal, Both>> = {
  jlpt: both('Pass the JLPT', 'Lulus JLPT'),
  casual: both('Learn casually', 'Belajar santai'),
};
