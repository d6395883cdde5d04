import type { CardKind } from '../../models/sync';
import type { Database } from '../database/database';
import type {
  CardInsert,
  lessonNotes,
  lessonProgress,
  senseUnlocks,
  syncCursors,
} from '../tables/schema';
import type { InsertOf } from '../tables/table';
import { deleteCard, listUnsettledReviews, upsertCards } from './card-store';
import { storeSyncCursor } from './cursor-store';
import {
  deleteLessonNote,
  deleteLessonProgress,
  deleteSenseUnlock,
  upsertLessonNotes,
  upsertLessonProgress,
  upsertSenseUnlocks,
} from './lesson-store';

/** What the server has changed, ready to be stored. */
export interface PulledRows {
  readonly cards: readonly CardInsert[];
  readonly lessonProgress: readonly InsertOf<typeof lessonProgress>[];
  readonly lessonNotes: readonly InsertOf<typeof lessonNotes>[];
  readonly senseUnlocks: readonly InsertOf<typeof senseUnlocks>[];
  readonly removedCards: readonly { readonly kind: CardKind; readonly entityKey: string }[];
  readonly removedLessons: readonly string[];
  readonly removedNotes: readonly { readonly lessonId: string; readonly blockIndex: number }[];
  readonly removedUnlocks: readonly number[];
  /** The cards among them, as in word:123:jp_to_en. */
  readonly cardKeys: readonly string[];
}

/**
 * Takes over a page together with its cursor. The server's rows always win. Returns how many are of
 * cards with a review that the server has not confirmed yet.
 */
export function applyPulledRows(
  db: Database,
  userId: string,
  rows: PulledRows,
  cursor: InsertOf<typeof syncCursors>,
): number {
  const pending = pendingReviewKeys(db, userId);
  upsertCards(db, rows.cards);
  upsertLessonProgress(db, rows.lessonProgress);
  upsertLessonNotes(db, rows.lessonNotes);
  upsertSenseUnlocks(db, rows.senseUnlocks);
  for (const card of rows.removedCards) deleteCard(db, { userId, ...card });
  for (const lessonId of rows.removedLessons) deleteLessonProgress(db, { userId, lessonId });
  for (const note of rows.removedNotes) deleteLessonNote(db, { userId, ...note });
  for (const wordSenseId of rows.removedUnlocks) deleteSenseUnlock(db, { userId, wordSenseId });
  storeSyncCursor(db, cursor);
  return rows.cardKeys.filter((key) => pending.has(key)).length;
}

const pendingReviewKeys = (db: Database, userId: string) =>
  new Set(
    listUnsettledReviews(db, userId).map(({ cardKind, entityKey }) => `${cardKind}:${entityKey}`),
  );
