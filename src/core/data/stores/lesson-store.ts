import type { Time } from '../../records/time';
import type { Database } from '../database/database';
import { lessonProgress, type LessonProgressRow } from '../tables/schema';
import type { InsertOf } from '../tables/table';

type Progress = InsertOf<typeof lessonProgress>;

export const listLessonProgress = (db: Database, userId: string): readonly LessonProgressRow[] =>
  lessonProgress.select(db, { userId });

/** Keeps a finished step until the server's row brings it as well. */
export function addLessonStep(
  db: Database,
  key: Pick<Progress, 'userId' | 'lessonId'>,
  step: number,
  at: Time,
): void {
  const begun = { ...key, status: 'in_progress', startedAt: at, serverUpdatedAt: at };
  const known = lessonProgress.find(db, key);
  const before = known?.completedSteps ?? [];
  if (before.includes(step)) return;
  const completedSteps = [...before, step].sort((a, b) => a - b);
  lessonProgress.upsert(db, { ...begun, ...known, completedSteps, currentStep: step + 1 });
}
