import { CardKind, cardKinds, type CardScope } from '../../models/card-kinds';
import type { SyncScope } from '../../models/sync';
import { intOrNull, type JsonObject } from '../../records/json/values';
import type { Database } from '../database/database';
import { cards, lessonNotes, lessonProgress, senseUnlocks } from '../tables/schema';
import type { InsertOf, RowOf } from '../tables/table';
import type { PullableScope } from './pullable-scopes';
import {
  cardFromPull,
  lessonNoteFromPull,
  lessonProgressFromPull,
  parseLessonNoteKey,
  senseUnlockFromPull,
} from './pulled-values';

/** How the rows of a scope come from the server into a table of this device. */
interface SyncedScope {
  /** Throws a `FormatError` that names the first field that does not read. */
  readonly read: (data: JsonObject) => object;
  /** The row that a deletion names; null when its name does not read. */
  readonly keyOf: (id: string) => object | null;
  readonly store: (db: Database, row: object) => void;
  readonly remove: (db: Database, key: object) => void;
}

type SyncedScopes = Record<PullableScope, SyncedScope> & { [Scope in SyncScope]?: SyncedScope };

export const syncedScopes: Readonly<SyncedScopes> = {
  ...syncedCards(),
  lessonProgress: synced(lessonProgress, {
    read: lessonProgressFromPull,
    keyOf: (lessonId) => ({ lessonId }),
  }),
  lessonNotes: synced(lessonNotes, {
    read: lessonNoteFromPull,
    keyOf: parseLessonNoteKey,
  }),
  senseUnlocks: synced(senseUnlocks, {
    read: senseUnlockFromPull,
    keyOf(id) {
      const wordSenseId = intOrNull(id);
      return wordSenseId === null ? null : { wordSenseId };
    },
  }),
};

function syncedCards() {
  const scopes = CardKind.members.map((kind) => [
    cardKinds[kind].scope,
    synced(cards, {
      read: (data) => cardFromPull(data, kind),
      keyOf: (entityKey) => ({ kind, entityKey }),
    }),
  ]);
  return Object.fromEntries(scopes) as Record<CardScope, SyncedScope>;
}

interface SyncedTable {
  readonly find: (db: Database, where: never) => object | null;
  readonly insert: (db: Database, row: never) => void;
  readonly upsert: (db: Database, row: never) => void;
  readonly delete: (db: Database, where: never) => number;
}

/** What is the same for all rows is added when they arrive. */
type Pulled<T> = Omit<InsertOf<T>, 'userId' | 'serverUpdatedAt'>;

/** The table checks what is read; from here on a row is any object, as it comes out of a message. */
function synced<T extends SyncedTable>(
  table: T,
  scope: {
    readonly read: (data: JsonObject) => Pulled<T> & object;
    readonly keyOf: (id: string) => Partial<RowOf<T>> | null;
  },
): SyncedScope {
  return {
    ...scope,
    store: (db, row) => table.upsert(db, row as never),
    remove: (db, key) => void table.delete(db, key as never),
  };
}
