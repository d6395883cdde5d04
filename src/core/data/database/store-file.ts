import type { SAHPoolUtil } from '@sqlite.org/sqlite-wasm';

import { logger } from '../../platform/log';
import { Database } from './database';
import { prepare } from './migrate';
import { rescueOutbox } from './rescue';
import { RescuedChanges } from './rescued-changes';
import { withSoundHeader } from './sound-header';
import { loadSqlite } from './sqlite';
import { isDamage } from './storage-error';
import { patience } from './store-lock';

const log = logger('velunkora.database');
const path = '/velunkora_cache_v1.sqlite';
const sidecars = ['-wal', '-journal'];

/** The database, its log, and one that it needs for a moment. The browser sets aside 1 MB for each. */
const files = 3;

/** The store on this device, for whoever holds its lock. */
export async function openStoreFile(): Promise<StoreFile> {
  await navigator.storage.getDirectory(); // whoever is refused it, as in a private window, need not wait
  const sqlite = await loadSqlite();
  const options = {
    name: 'velunkora',
    directory: 'velunkora-store',
    initialCapacity: files,
    verbosity: 0,
    preserveOnInitFailure: true, // without it a failed start deletes the learner's files
    forceReinitIfPreviouslyFailed: true, // not in the package's types
  };
  const pool = await untilReleased(() => sqlite.installOpfsSAHPoolVfs(options));
  // The first start may have been cut short. With one file alone, no database could ever be opened.
  await pool.reserveMinimumCapacity(files);
  return new StoreFile(pool);
}

/** A window that has just ended may keep its files a moment longer than its lock. */
async function untilReleased<T>(open: () => Promise<T>): Promise<T> {
  const end = performance.now() + patience;
  for (;;) {
    try {
      return await open();
    } catch (error) {
      const isFull = (error as Partial<Error>).name === 'QuotaExceededError';
      if (isFull || performance.now() > end) throw error;
      await new Promise((resolve) => setTimeout(resolve, 25));
    }
  }
}

export class StoreFile {
  private db: Database | null = null;
  private readonly rescued = new RescuedChanges();

  constructor(private readonly pool: SAHPoolUtil) {}

  /** Another window can open it now. */
  letGo(): void {
    this.close();
    this.pool.pauseVfs();
  }

  async takeBack(): Promise<void> {
    await untilReleased(() => this.pool.unpauseVfs());
  }

  /** A file that turns out to be damaged is replaced, and the work done in the new one. */
  async use<T>(work: (db: Database) => T): Promise<T> {
    try {
      return work(await this.open());
    } catch (error) {
      if (!isDamage(error)) throw error;
      await this.replace(error);
      return work(await this.open());
    }
  }

  close(): void {
    this.db?.close();
    this.db = null;
  }

  private async open(): Promise<Database> {
    if (this.db) return this.db;
    const rescued = await this.rescued.all();
    this.db = prepare(this.connect(), rescued);
    if (rescued.length > 0) await this.rescued.clear();
    return this.db;
  }

  private connect(): Database {
    return new Database(new this.pool.OpfsSAHPoolDb(path));
  }

  private async replace(error: unknown): Promise<void> {
    this.close();
    log.severe('local database file is damaged, setting it aside and starting again', error);
    await this.setAside();
    await this.mendHeader();
    const damaged = this.connect();
    const rows = rescueOutbox(damaged);
    damaged.close();
    if (rows.length > 0) await this.rescued.add(rows);
    for (const suffix of ['', ...sidecars]) this.pool.unlink(path + suffix);
    log.severe(`${rows.length} queued mutations carried across`);
  }

  private async mendHeader(): Promise<void> {
    try {
      await this.pool.importDb(path, withSoundHeader(this.pool.exportFile(path)));
    } catch (error) {
      log.warning('could not mend the header of the damaged file', error);
    }
  }

  /** Keeps the latest damaged file where a developer can find it. */
  private async setAside(): Promise<void> {
    try {
      const root = await navigator.storage.getDirectory();
      for (const suffix of ['', ...sidecars]) {
        if (!this.pool.getFileNames().includes(path + suffix)) continue;
        const copy = await root.getFileHandle(`damaged.sqlite${suffix}`, { create: true });
        const writer = await copy.createWritable();
        await writer.write(this.pool.exportFile(path + suffix) as Uint8Array<ArrayBuffer>);
        await writer.close();
      }
    } catch (error) {
      log.warning('could not keep a copy of the damaged file', error);
    }
  }
}
