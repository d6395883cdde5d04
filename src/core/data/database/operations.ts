import * as cardStore from '../stores/card-store';
import * as cardsToStudy from '../stores/cards-to-study';
import * as contentCache from '../stores/content-cache';
import * as cursorStore from '../stores/cursor-store';
import * as learnerStore from '../stores/learner-store';
import * as lessonStore from '../stores/lesson-store';
import * as nextChanges from '../stores/next-changes';
import * as outboxStore from '../stores/outbox-store';
import * as pullStore from '../stores/pull-store';
import * as settledChanges from '../stores/settled-changes';
import * as studyStore from '../stores/study-store';
import * as telemetryStore from '../stores/telemetry-store';
import * as withdrawnChanges from '../stores/withdrawn-changes';
import type { Database } from './database';

/**
 * Everything that a page can ask of the database. An operation is a synchronous function in the file
 * of its subject, which is listed here. It takes the database first:
 *
 *     export const findCard = (db: Database, key: CardKey): CardRow | null => cards.find(db, key);
 *
 * A page calls `await store.findCard(key)`, and that is one transaction. Another operation
 * calls it as it is, and then both are one. A test does either on a `memoryStore()`. Arguments and
 * results travel to a worker: plain objects and lists only.
 */
const operations = {
  ...cardStore,
  ...learnerStore,
  ...lessonStore,
  ...cursorStore,
  ...outboxStore,
  ...nextChanges,
  ...settledChanges,
  ...withdrawnChanges,
  ...pullStore,
  ...studyStore,
  ...cardsToStudy,
  ...telemetryStore,
  ...contentCache,
};

type Operations = typeof operations;
type Operation = (db: Database, ...values: never[]) => unknown;
type Asked<F> = F extends (db: Database, ...values: infer A) => infer R
  ? (...values: A) => Promise<R>
  : never;

/** The operations as a page sees them. A failure is a `StorageError`. */
export type Store = {
  readonly [Name in keyof Operations as Operations[Name] extends Operation ? Name : never]: Asked<
    Operations[Name]
  >;
};

export function perform(db: Database, name: string, values: readonly unknown[]): unknown {
  const operation = operations[name as keyof Operations] as (
    db: Database,
    ...values: readonly unknown[]
  ) => unknown;
  return db.transaction(() => operation(db, ...values));
}
