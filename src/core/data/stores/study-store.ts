import type { Database } from '../database/database';
import { saveGradedCard, type GradedCard, type NewReview } from './card-store';
import { addLessonStep } from './lesson-store';
import { insertOutboxEntry, type NewOutboxEntry } from './outbox-store';

/** A grade changes the card, the review log and what the server must learn: all three or nothing. */
export function storeScheduledGrade(
  db: Database,
  review: NewReview,
  graded: GradedCard,
  change: NewOutboxEntry,
): void {
  saveGradedCard(db, review, graded);
  insertOutboxEntry(db, change);
}

/** A finished step, and what the server must learn of it: both or nothing. */
export function storeLessonStep(
  db: Database,
  change: NewOutboxEntry,
  lessonId: string,
  step: number,
): void {
  addLessonStep(db, { userId: change.userId, lessonId }, step, change.createdAt);
  insertOutboxEntry(db, change);
}
