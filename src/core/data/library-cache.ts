import { clockProvider, type Clock } from '../platform/clock';
import { logger } from '../platform/log';
import type { Time } from '../records/time';
import { provider } from '../state/provider';
import type { Store } from './database/operations';
import { appDatabaseProvider } from './database/provider';

const log = logger('velunkora.database');

/** What the server has sent before, and when. */
interface KeptAnswer {
  readonly data: unknown;
  readonly fetchedAt: Time;
}

/**
 * Keeps what the server has sent for a time without a connection. It can always be fetched again, so a
 * device that is full costs the copy and nothing else. An empty owner: a guest, or everybody.
 */
export class LibraryCache {
  /** The keys that this run has written, by owner. */
  private readonly writtenKeys = new Map<string, Set<string>>();

  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
  ) {}

  /** Null when there is none, also because the store cannot be read. */
  async read(owner: string, key: string): Promise<KeptAnswer | null> {
    try {
      return await this.find(owner, key);
    } catch (error) {
      log.warning(`dictionary cache read failed for ${key}`, error);
      return null;
    }
  }

  /** Fails when the store does: for those who add to what is there, and must not take that for nothing. */
  async find(owner: string, key: string): Promise<KeptAnswer | null> {
    const entry = await this.store.readContentCache(this.clock.now(), key, owner);
    if (!entry) return null;
    try {
      return { data: JSON.parse(entry.body), fetchedAt: entry.fetchedAt };
    } catch (error) {
      log.warning(`dictionary cache read failed for ${key}`, error);
      await this.remove(owner, key);
      return null;
    }
  }

  versionOf = (owner: string, key: string): Promise<string | null> =>
    this.store.contentCacheVersion(key, owner);

  /** False when there is no room. */
  async write(
    owner: string,
    key: string,
    data: unknown,
    expiresAt: Time | null = null,
  ): Promise<boolean> {
    const document = { path: key, userId: owner, expiresAt, body: JSON.stringify(data) };
    const keys = this.keysOf(owner);
    keys.add(key); // at once: who forgets it while it is being written means it too
    try {
      const isKept = await this.store.writeContentCache(this.clock.now(), document);
      if (!isKept) keys.delete(key);
      return isKept;
    } catch (error) {
      log.warning(`dictionary cache write failed for ${key}`, error);
      return false;
    }
  }

  async remove(owner: string, key: string): Promise<void> {
    try {
      await this.store.removeContentCache(key, owner);
    } catch (error) {
      log.fine(`${key} was not removed: ${String(error)}`);
    }
  }

  /** After a change. What earlier runs have kept stays: old pages are better than none. */
  async forgetPrefix(owner: string, prefix: string): Promise<void> {
    const keys = this.keysOf(owner);
    for (const key of [...keys].filter((one) => one.startsWith(prefix))) {
      await this.remove(owner, key);
      keys.delete(key);
    }
  }

  private keysOf(owner: string): Set<string> {
    const keys = this.writtenKeys.get(owner) ?? new Set();
    this.writtenKeys.set(owner, keys);
    return keys;
  }
}

export const libraryCache = provider(
  'libraryCache',
  (ref) => new LibraryCache(ref.watch(appDatabaseProvider), ref.watch(clockProvider)),
);
