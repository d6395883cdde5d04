import type { Database } from '../database/database';
import { lessonNotes, lessonProgress, senseUnlocks } from '../tables/schema';
import type { InsertOf } from '../tables/table';

type Progress = InsertOf<typeof lessonProgress>;
type Note = InsertOf<typeof lessonNotes>;
type Unlock = InsertOf<typeof senseUnlocks>;

export function upsertLessonProgress(db: Database, changed: readonly Progress[]): void {
  for (const row of changed) lessonProgress.upsert(db, row);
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
