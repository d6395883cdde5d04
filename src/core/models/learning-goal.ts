/*
 * Names what a learner studies for: the JLPT, or no test at all.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const LearningGoal = enumeration('LearningGoal', ['jlpt', 'casual']);
export type LearningGoal = OneOf<typeof LearningGoal>;
