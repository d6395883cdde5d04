import {
  DummyDriver,
  Kysely,
  SqliteAdapter,
  SqliteIntrospector,
  SqliteQueryCompiler,
  sql,
  type Generated,
} from 'kysely';

import type { Column } from './column';
import type * as schema from './schema';
import type { Table } from './table';

type SnakeCase<Name extends string> = Name extends `${infer First}${infer Rest}`
  ? `${First extends Lowercase<First> ? First : `_${Lowercase<First>}`}${SnakeCase<Rest>}`
  : '';

type Stored<C> =
  C extends Column<unknown, infer Options, infer Value>
    ? Options extends { readonly nullable: true }
      ? Value | null
      : Value
    : never;

/** A row as it is in the file: times and lists are texts, flags are 0 or 1. */
type StoredRow<T> =
  T extends Table<infer Columns>
    ? { readonly id: Generated<number> } & {
        readonly [Field in keyof Columns & string as SnakeCase<Field>]: Stored<Columns[Field]>;
      }
    : never;

export interface Tables {
  readonly cards: StoredRow<typeof schema.cards>;
  readonly content_cache_entries: StoredRow<typeof schema.contentCacheEntries>;
  readonly lesson_notes: StoredRow<typeof schema.lessonNotes>;
  readonly lesson_progress: StoredRow<typeof schema.lessonProgress>;
  readonly local_reviews: StoredRow<typeof schema.localReviews>;
  readonly outbox_entries: StoredRow<typeof schema.outboxEntries>;
  readonly sense_unlocks: StoredRow<typeof schema.senseUnlocks>;
  readonly sync_cursors: StoredRow<typeof schema.syncCursors>;
  readonly telemetry_events: StoredRow<typeof schema.telemetryEvents>;
}

/**
 * Writes typed SQL for what a table object cannot say. It never runs any: that is up to the database.
 *
 *     db.rows(query.selectFrom('cards').selectAll().where('due', '<=', isoText(now))).map(cards.read)
 */
export const query = new Kysely<Tables>({
  dialect: {
    createAdapter: () => new SqliteAdapter(),
    createDriver: () => new DummyDriver(),
    createIntrospector: (db) => new SqliteIntrospector(db),
    createQueryCompiler: () => new SqliteQueryCompiler(),
  },
});

/** One value for the whole list, so that the statement is the same for any length. */
export const anyOf = <T extends string | number>(values: readonly T[]) =>
  sql<T>`(SELECT value FROM json_each(${JSON.stringify(values)}))`;

/** A column that is only compared: SQLite then finds the rows by the index of others. */
export const unsearched = (column: string) => sql<string>`+${sql.ref(column)}`;
