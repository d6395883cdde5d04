import { deepEquals } from '../../records/equality';
import type { Database } from '../database/database';
import type { CardRow } from '../tables/schema';
import { findCard, saveGradedCard, type GradedCard, type NewReview } from './card-store';
import { addLessonStep } from './lesson-store';
import { insertOutboxEntry, type NewOutboxEntry } from './outbox-store';

/**
 * A grade changes the card, the review log and what the server must learn: all three or nothing. Where the
 * card is no longer as it was `before`, nothing changes, and it is given back to be graded as it is now.
 */
export function storeScheduledGrade(
  db: Database,
  review: NewReview,
  graded: GradedCard,
  change: NewOutboxEntry,
  before?: CardRow,
): CardRow | null {
  const { userId, kind, entityKey } = review;
  const present = before ? findCard(db, { userId, kind, entityKey }) : null;
  if (present && !deepEquals(present, before)) return present;
  saveGradedCard(db, review, graded);
  insertOutboxEntry(db, change);
  return null;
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
