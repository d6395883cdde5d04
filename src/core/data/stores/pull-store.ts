import { cardKinds } from '../../models/card-kinds';
import type { SyncScope } from '../../models/sync';
import type { Database } from '../database/database';
import type { syncCursors } from '../tables/schema';
import type { InsertOf } from '../tables/table';
import { listUnsettledReviews } from './card-store';
import { storeSyncCursor } from './cursor-store';
import { syncedScopes } from './synced-scopes';

/** What the server has changed, ready to be stored. */
export interface PulledRows {
  readonly changed: readonly { readonly scope: SyncScope; readonly row: object }[];
  readonly removed: readonly { readonly scope: SyncScope; readonly key: object }[];
  /** The cards among them, as in wordCards:123:jp_to_en. */
  readonly cardKeys: readonly string[];
}

/**
 * Takes over a page together with its cursor. The server's rows always win. Returns how many are of
 * cards with a review that the server has not confirmed yet.
 */
export function applyPulledRows(
  db: Database,
  userId: string,
  { changed, removed, cardKeys }: PulledRows,
  cursor: InsertOf<typeof syncCursors>,
): number {
  const pending = pendingReviewKeys(db, userId);
  for (const { scope, row } of changed) syncedScopes[scope]?.store(db, row);
  for (const { scope, key } of removed) syncedScopes[scope]?.remove(db, { userId, ...key });
  storeSyncCursor(db, cursor);
  return cardKeys.filter((key) => pending.has(key)).length;
}

const pendingReviewKeys = (db: Database, userId: string) =>
  new Set(
    listUnsettledReviews(db, userId).map(
      ({ cardKind, entityKey }) => `${cardKinds[cardKind].scope}:${entityKey}`,
    ),
  );
