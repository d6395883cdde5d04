import { declarationOf } from './creation';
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

/** What a new database consists of, in the order in which it is made. */
export const schemaEntities: readonly string[] = [
  ...[
    outboxEntries,
    localReviews,
    telemetryEvents,
    cards,
    lessonProgress,
    lessonNotes,
    senseUnlocks,
    syncCursors,
    contentCacheEntries,
  ].map(({ creation }) => creation),
  ...Object.values(indexes),
];

/** The column that the outbox did not have at first. */
export const outboxOwner = declarationOf('userId', outboxEntries.columns.userId);

export interface MigrationStep {
  readonly version: number;
  readonly description: string;
  readonly statements: readonly string[];
}

/** What takes an older file to the present form. Never change a step that has been released. */
export const migrationSteps: readonly MigrationStep[] = [
  { version: 2, description: 'telemetry queue', statements: [telemetryEvents.creation] },
  {
    version: 3,
    description: 'cards, review log, lessons, unlocks, cursors, content cache',
    statements: [
      cards.creation,
      indexes.cardsUserDue,
      localReviews.creation,
      indexes.localReviewsCard,
      indexes.localReviewsOccurred,
      lessonProgress.creation,
      indexes.lessonProgressUser,
      lessonNotes.creation,
      indexes.lessonNotesLesson,
      senseUnlocks.creation,
      syncCursors.creation,
      contentCacheEntries.creation,
      indexes.contentCacheLru,
    ],
  },
  {
    version: 4,
    description: 'whose each queued change is, and the reviews without an answer',
    statements: [
      `ALTER TABLE "outbox_entries" ADD COLUMN ${outboxOwner}`,
      indexes.localReviewsPending,
    ],
  },
];

export const schemaVersion = 4;
