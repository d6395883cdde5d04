/*
 * Declares the tables of the local database as objects that build their own SQL, check what is
 * written and turn stored rows into typed ones. Row and insert types are derived from the columns,
 * so a changed column changes them with it. Defaults are SQL text, hence the quotes within quotes.
 * The list of fields after the columns is the key by which an upsert finds the row to change.
 */
import { CardKind } from '../../models/card-kinds';
import { CardState, ReviewGrade } from '../../models/flashcards';
import { SyncScope } from '../../models/sync';
import { enumeration } from '../../records/enumeration';
import type { OneOf } from '../../records/kinds';
import {
  flag,
  integer,
  integers,
  nullable,
  oneOf,
  real,
  text,
  time,
  unique,
  withDefault,
  type Column,
} from './column';
import { Table, type InsertOf, type RowOf } from './table';

const OutboxStatus = enumeration('OutboxStatus', ['pending', 'inFlight', 'rejected']);
type OutboxStatus = OneOf<typeof OutboxStatus>;

export const TelemetryKind = enumeration('TelemetryKind', ['product', 'crash']);
/**
 * Value and type share one name, so a single import brings both the list of words and their union.
 */
export type TelemetryKind = OneOf<typeof TelemetryKind>;

const TelemetryStatus = enumeration('TelemetryStatus', ['pending', 'inFlight']);
type TelemetryStatus = OneOf<typeof TelemetryStatus>;

const method: Column<string> = {
  ...text(),
  // Both limits are themselves allowed: GET has 3 letters and DELETE has 6, while OPTIONS with 7
  // is refused. A null does not get here, as checkRowValues deals with it first.
  check: (value) => {
    if (value.length < 3) return 'Must at least be 3 characters long.';
    return value.length > 6 ? 'Must at most be 6 characters long.' : null;
  },
};

/** Changes that the server has not confirmed yet. */
export const outboxEntries = new Table(
  'outbox_entries',
  {
    clientMutationId: unique(text()),
    kind: text(),
    method,
    path: text(),
    payload: text(),
    status: withDefault(oneOf(OutboxStatus), "'pending'"),
    attempts: withDefault(integer(), '0'),
    createdAt: time(),
    lastAttemptAt: nullable(time()),
    lastError: nullable(text()),
    /** Whose change it is: only that learner's session sends it. Empty until that is known. */
    userId: withDefault(text(), "''"),
  },
  [],
  () => ({
    clientMutationId: '',
    kind: '',
    method: '',
    path: '',
    payload: '',
    status: 'pending' as const,
    attempts: 0,
    createdAt: Date.now(),
    lastAttemptAt: null,
    lastError: null,
    userId: '',
  }),
);
/**
 * A damaged entry is still returned, with spares for the fields that cannot be read: an unknown
 * status comes back as 'pending', and an unreadable createdAt as the moment of reading.
 */
export type OutboxEntry = RowOf<typeof outboxEntries>;

/** The reviews graded on this device, until a day after the server's answer. */
export const localReviews = new Table('local_reviews', {
  clientMutationId: unique(text()),
  userId: text(),
  cardKind: oneOf(CardKind),
  entityKey: text(),
  grade: oneOf(ReviewGrade, 'again'),
  occurredAt: time(),
  acknowledgedAt: nullable(time()),
  rejectedReason: nullable(text()),
  /** When the card had been reviewed before, maybe on another device. */
  previousAt: nullable(time()),
});
export type LocalReviewRow = RowOf<typeof localReviews>;

/**
 * No key is passed, so upsert has no columns to name in its conflict clause. An event that may
 * come twice goes through insertOrIgnore, which leaves the first one and returns false.
 */
export const telemetryEvents = new Table('telemetry_events', {
  eventId: unique(text()),
  name: text(),
  stage: text(),
  kind: oneOf(TelemetryKind),
  payload: text(),
  status: withDefault(oneOf(TelemetryStatus), "'pending'"),
  occurredAt: time(),
  clockAdjusted: withDefault(flag('clock_adjusted'), '0'),
  attempts: withDefault(integer(), '0'),
});
export type TelemetryEventRow = RowOf<typeof telemetryEvents>;

/** The learner's cards with their schedules. */
export const cards = new Table(
  'cards',
  {
    userId: text(),
    kind: oneOf(CardKind),
    /** Has the whole identity of a card: a new kind needs no columns of its own. */
    entityKey: text(),
    wordId: nullable(integer()),
    direction: nullable(text()),
    kana: nullable(text()),
    grammarPointId: nullable(integer()),
    source: text(),
    collectedAt: time(),
    suspendedAt: nullable(time()),
    buriedUntil: nullable(time()),
    state: oneOf(CardState, 'review'),
    stepIndex: withDefault(integer(), '0'),
    due: time(),
    intervalDays: withDefault(real(), '0.0'),
    easeFactor: withDefault(real(), '2.5'),
    reps: withDefault(integer(), '0'),
    lapses: withDefault(integer(), '0'),
    stability: nullable(real()),
    difficulty: nullable(real()),
    lastReviewAt: nullable(time()),
    masteredAt: nullable(time()),
    leechAt: nullable(time()),
    serverUpdatedAt: time(),
  },
  ['userId', 'kind', 'entityKey'],
);
/**
 * An unknown state is read as 'review', but an unknown kind leaves the whole card out of the
 * result, since that column has no fallback.
 */
export type CardRow = RowOf<typeof cards>;
/**
 * What is nullable or has a default may be left out: without easeFactor a card starts at 2.5,
 * while due must be given.
 */
export type CardInsert = InsertOf<typeof cards>;

/**
 * The status is plain text, so a word this code does not know costs no row. The steps are kept as
 * a JSON list, and a damaged one is read as empty.
 */
export const lessonProgress = new Table(
  'lesson_progress',
  {
    userId: text(),
    lessonId: text(),
    status: text(),
    completedSteps: withDefault(integers(), "'[]'"),
    currentStep: withDefault(integer(), '0'),
    masteredViaTestOut: withDefault(flag('mastered_via_test_out'), '0'),
    startedAt: nullable(time()),
    completedAt: nullable(time()),
    serverUpdatedAt: time(),
  },
  ['userId', 'lessonId'],
);
export type LessonProgressRow = RowOf<typeof lessonProgress>;

/**
 * The key includes the block, so a learner has at most one note for each block of a lesson. A
 * second upsert for that block replaces its content.
 */
export const lessonNotes = new Table(
  'lesson_notes',
  {
    userId: text(),
    lessonId: text(),
    blockIndex: integer(),
    content: text(),
    createdAt: time(),
    serverUpdatedAt: time(),
  },
  ['userId', 'lessonId', 'blockIndex'],
);

/**
 * For a sense that is already unlocked, insertOrIgnore keeps the first unlockedAt, while upsert
 * overwrites it with the new one.
 */
export const senseUnlocks = new Table(
  'sense_unlocks',
  {
    userId: text(),
    wordSenseId: integer(),
    via: text(),
    unlockedAt: time(),
    serverUpdatedAt: time(),
  },
  ['userId', 'wordSenseId'],
);

/** How far each scope has been pulled from the server. */
export const syncCursors = new Table(
  'sync_cursors',
  {
    userId: text(),
    scope: oneOf(SyncScope),
    cursor: text(),
    lastPulledAt: time(),
    serverTime: nullable(time()),
    hasMore: withDefault(flag('has_more'), '0'),
  },
  ['userId', 'scope'],
);
/**
 * An upsert that does not name hasMore keeps the old flag, so it takes an explicit false to clear
 * it after the last page.
 */
export type SyncCursorRow = RowOf<typeof syncCursors>;

/** Copies of the server's documents. */
export const contentCacheEntries = new Table(
  'content_cache_entries',
  {
    userId: withDefault(text(), "''"),
    path: text(),
    body: text(),
    etag: nullable(text()),
    fetchedAt: time(),
    expiresAt: nullable(time()),
    lastReadAt: time(),
    sizeBytes: integer(),
  },
  ['userId', 'path'],
);
/**
 * The size is not worked out from the body here: whoever writes an entry must give both, and
 * change both together.
 */
export type ContentCacheRow = RowOf<typeof contentCacheEntries>;
