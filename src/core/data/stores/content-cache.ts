import type { Time } from '../../records/time';
import type { Database } from '../database/database';
import { query } from '../tables/query';
import { contentCacheEntries, type ContentCacheRow } from '../tables/schema';

/** How many bytes all documents may take up together, and so also one. */
export const contentCacheLimit = 8_388_608;

/** What belongs to everybody on this device has no owner. */
const shared = '';

export function readContentCache(
  db: Database,
  now: Time,
  path: string,
  userId = shared,
): ContentCacheRow | null {
  const entry = contentCacheEntries.find(db, { userId, path });
  if (!entry) return null;
  if (entry.expiresAt !== null && entry.expiresAt <= now) {
    contentCacheEntries.delete(db, { id: entry.id });
    return null;
  }
  contentCacheEntries.update(db, { id: entry.id }, { lastReadAt: now });
  return { ...entry, lastReadAt: now };
}

/** Another after each write: who has read a long document need not read it again. */
export function contentCacheVersion(db: Database, path: string, userId = shared): string | null {
  const version = query
    .selectFrom('content_cache_entries')
    .select(['fetched_at', 'size_bytes'])
    .where('user_id', '=', userId)
    .where('path', '=', path);
  const [entry] = db.rows(version);
  return entry ? `${entry.fetched_at} ${entry.size_bytes}` : null;
}

interface CachedDocument {
  readonly path: string;
  readonly body: string;
  readonly userId?: string;
  readonly expiresAt?: Time | null;
}

/** False when there is no room for the document. Others make way, the longest unread first. */
export function writeContentCache(db: Database, now: Time, document: CachedDocument): boolean {
  const { path, body, userId = shared, expiresAt = null } = document;
  const sizeBytes = new TextEncoder().encode(body).length;
  if (sizeBytes > contentCacheLimit) return false;
  contentCacheEntries.upsert(db, {
    userId,
    path,
    body,
    expiresAt,
    sizeBytes,
    etag: null,
    fetchedAt: now,
    lastReadAt: now,
  });
  const evicted = evictContentCache(db);
  return evicted === 0 || contentCacheEntries.find(db, { userId, path }) !== null;
}

export function removeContentCache(db: Database, path: string, userId = shared): void {
  contentCacheEntries.delete(db, { userId, path });
}

const sizes = query
  .selectFrom('content_cache_entries')
  .select(({ fn }) => fn.sum<number | null>('size_bytes').as('total'));

export const contentCacheTotalBytes = (db: Database): number => db.rows(sizes)[0]?.total ?? 0;

/**
 * What stands under an address of the server is one page of many. What has a name of its own, such as
 * the contents of all cards, is what learning without a connection needs: it goes last.
 */
const longestUnread = query
  .selectFrom('content_cache_entries')
  .select(['id', 'size_bytes'])
  .orderBy((row) => row('path', 'like', '/%'), 'desc')
  .orderBy('last_read_at')
  .orderBy('id');

export function evictContentCache(db: Database): number {
  let total = contentCacheTotalBytes(db);
  if (total <= contentCacheLimit) return 0;
  let evicted = 0;
  for (const { id, size_bytes: size } of db.rows(longestUnread)) {
    if (total <= contentCacheLimit) break;
    contentCacheEntries.delete(db, { id });
    total -= size;
    evicted++;
  }
  return evicted;
}
