import {
  cards,
  contentCacheEntries,
  lessonNotes,
  lessonProgress,
  localReviews,
  outboxEntries,
  senseUnlocks,
  syncCursors,
  telemetryEvents,
} from './schema';

/** A change here also needs a step in `migration-steps.ts`, or older files never get it. */
const indexes = {
  localReviewsCard:
    'CREATE INDEX local_reviews_card ON local_reviews (user_id, card_kind, entity_key)',
  localReviewsOccurred:
    'CREATE INDEX local_reviews_occurred ON local_reviews (user_id, occurred_at)',
  /** Each pull asks for them, and they are few among all that were ever given. */
  localReviewsPending:
    'CREATE INDEX local_reviews_pending ON local_reviews (user_id, occurred_at) WHERE acknowledged_at IS NULL',
  cardsUserDue: 'CREATE INDEX cards_user_due ON cards (user_id, due)',
  lessonProgressUser: 'CREATE INDEX lesson_progress_user ON lesson_progress (user_id, status)',
  lessonNotesLesson: 'CREATE INDEX lesson_notes_lesson ON lesson_notes (user_id, lesson_id)',
  contentCacheLru: 'CREATE INDEX content_cache_lru ON content_cache_entries (last_read_at)',
};

export const tables = [
  outboxEntries,
  localReviews,
  telemetryEvents,
  cards,
  lessonProgress,
  lessonNotes,
  senseUnlocks,
  syncCursors,
  contentCacheEntries,
];

/** What a new database consists of, in the order in which it is made. */
export const schemaEntities: readonly string[] = [
  ...tables.map(({ creation }) => creation),
  ...Object.values(indexes),
];
