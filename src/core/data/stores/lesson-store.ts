import type { Time } from '../../records/time';
import type { Database } from '../database/database';
import {
  lessonNotes,
  lessonProgress,
  senseUnlocks,
  type LessonProgressRow,
} from '../tables/schema';
import type { InsertOf } from '../tables/table';

type Progress = InsertOf<typeof lessonProgress>;
type Note = InsertOf<typeof lessonNotes>;
type Unlock = InsertOf<typeof senseUnlocks>;

export function upsertLessonProgress(db: Database, changed: readonly Progress[]): void {
  for (const row of changed) lessonProgress.upsert(db, row);
}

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

export const deleteLessonProgress = (
  db: Database,
  key: Pick<Progress, 'userId' | 'lessonId'>,
): number => lessonProgress.delete(db, key);

export function upsertLessonNotes(db: Database, changed: readonly Note[]): void {
  for (const row of changed) lessonNotes.upsert(db, row);
}

export const deleteLessonNote = (
  db: Database,
  key: Pick<Note, 'userId' | 'lessonId' | 'blockIndex'>,
): number => lessonNotes.delete(db, key);

export function upsertSenseUnlocks(db: Database, changed: readonly Unlock[]): void {
  for (const row of changed) senseUnlocks.upsert(db, row);
}

export const deleteSenseUnlock = (
  db: Database,
  key: Pick<Unlock, 'userId' | 'wordSenseId'>,
): number => senseUnlocks.delete(db, key);
