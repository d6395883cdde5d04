export interface MigrationStep {
  readonly version: number;
  readonly description: string;
  readonly statements: readonly string[];
}

/**
 * What takes an older file to the present form. The SQL is written out, as later steps build on what a
 * step once made: never change one that has been released, whatever becomes of its tables.
 */
export const migrationSteps: readonly MigrationStep[] = [
  {
    version: 2,
    description: 'telemetry queue',
    statements: [
      `CREATE TABLE telemetry_events (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, event_id TEXT NOT NULL UNIQUE,
        name TEXT NOT NULL, stage TEXT NOT NULL, kind TEXT NOT NULL, payload TEXT NOT NULL,
        status TEXT NOT NULL DEFAULT 'pending', occurred_at TEXT NOT NULL,
        clock_adjusted INTEGER NOT NULL DEFAULT 0 CHECK (clock_adjusted IN (0, 1)),
        attempts INTEGER NOT NULL DEFAULT 0)`,
    ],
  },
  {
    version: 3,
    description: 'cards, review log, lessons, unlocks, cursors, content cache',
    statements: [
      `CREATE TABLE cards (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL, kind TEXT NOT NULL,
        entity_key TEXT NOT NULL, word_id INTEGER NULL, direction TEXT NULL, kana TEXT NULL,
        grammar_point_id INTEGER NULL, source TEXT NOT NULL, collected_at TEXT NOT NULL,
        suspended_at TEXT NULL, buried_until TEXT NULL, state TEXT NOT NULL,
        step_index INTEGER NOT NULL DEFAULT 0, due TEXT NOT NULL,
        interval_days REAL NOT NULL DEFAULT 0.0, ease_factor REAL NOT NULL DEFAULT 2.5,
        reps INTEGER NOT NULL DEFAULT 0, lapses INTEGER NOT NULL DEFAULT 0, stability REAL NULL,
        difficulty REAL NULL, last_review_at TEXT NULL, mastered_at TEXT NULL, leech_at TEXT NULL,
        server_updated_at TEXT NOT NULL, UNIQUE (user_id, kind, entity_key))`,
      'CREATE INDEX cards_user_due ON cards (user_id, due)',
      `CREATE TABLE local_reviews (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, client_mutation_id TEXT NOT NULL UNIQUE,
        user_id TEXT NOT NULL, card_kind TEXT NOT NULL, entity_key TEXT NOT NULL,
        grade TEXT NOT NULL, occurred_at TEXT NOT NULL, acknowledged_at TEXT NULL,
        rejected_reason TEXT NULL)`,
      'CREATE INDEX local_reviews_card ON local_reviews (user_id, card_kind, entity_key)',
      'CREATE INDEX local_reviews_occurred ON local_reviews (user_id, occurred_at)',
      `CREATE TABLE lesson_progress (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL,
        lesson_id TEXT NOT NULL, status TEXT NOT NULL, completed_steps TEXT NOT NULL DEFAULT '[]',
        current_step INTEGER NOT NULL DEFAULT 0,
        mastered_via_test_out INTEGER NOT NULL DEFAULT 0 CHECK (mastered_via_test_out IN (0, 1)),
        started_at TEXT NULL, completed_at TEXT NULL, server_updated_at TEXT NOT NULL,
        UNIQUE (user_id, lesson_id))`,
      'CREATE INDEX lesson_progress_user ON lesson_progress (user_id, status)',
      `CREATE TABLE lesson_notes (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL,
        lesson_id TEXT NOT NULL, block_index INTEGER NOT NULL, content TEXT NOT NULL,
        created_at TEXT NOT NULL, server_updated_at TEXT NOT NULL,
        UNIQUE (user_id, lesson_id, block_index))`,
      'CREATE INDEX lesson_notes_lesson ON lesson_notes (user_id, lesson_id)',
      `CREATE TABLE sense_unlocks (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL,
        word_sense_id INTEGER NOT NULL, via TEXT NOT NULL, unlocked_at TEXT NOT NULL,
        server_updated_at TEXT NOT NULL, UNIQUE (user_id, word_sense_id))`,
      `CREATE TABLE sync_cursors (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL, scope TEXT NOT NULL,
        cursor TEXT NOT NULL, last_pulled_at TEXT NOT NULL, server_time TEXT NULL,
        has_more INTEGER NOT NULL DEFAULT 0 CHECK (has_more IN (0, 1)), UNIQUE (user_id, scope))`,
      `CREATE TABLE content_cache_entries (
        id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL DEFAULT '',
        path TEXT NOT NULL, body TEXT NOT NULL, etag TEXT NULL, fetched_at TEXT NOT NULL,
        expires_at TEXT NULL, last_read_at TEXT NOT NULL, size_bytes INTEGER NOT NULL,
        UNIQUE (user_id, path))`,
      'CREATE INDEX content_cache_lru ON content_cache_entries (last_read_at)',
    ],
  },
  {
    version: 4,
    description: 'whose each queued change is, and the reviews without an answer',
    statements: [
      "ALTER TABLE outbox_entries ADD COLUMN user_id TEXT NOT NULL DEFAULT ''",
      'CREATE INDEX local_reviews_pending ON local_reviews (user_id, occurred_at) WHERE acknowledged_at IS NULL',
    ],
  },
  {
    version: 5,
    description: 'when a reviewed card had been seen before',
    statements: ['ALTER TABLE local_reviews ADD COLUMN previous_at TEXT NULL'],
  },
];

export const schemaVersion = 5;
