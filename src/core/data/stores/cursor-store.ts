import type { SyncScope } from '../../models/sync';
import type { Database } from '../database/database';
import { syncCursors, type SyncCursorRow } from '../tables/schema';
import type { InsertOf } from '../tables/table';

export const readSyncCursor = (
  db: Database,
  userId: string,
  scope: SyncScope,
): SyncCursorRow | null => syncCursors.find(db, { userId, scope });

export const storeSyncCursor = (db: Database, cursor: InsertOf<typeof syncCursors>): void =>
  syncCursors.upsert(db, cursor);

/** An earlier pull has left something on the server, as on a new device. */
export const hasMoreToPull = (db: Database, userId: string): boolean =>
  syncCursors.find(db, { userId, hasMore: true }) !== null;

/** The next pull of the scope begins from the start, and brings the server's state back. */
export const forgetSyncCursor = (db: Database, userId: string, scope: SyncScope): number =>
  syncCursors.delete(db, { userId, scope });
