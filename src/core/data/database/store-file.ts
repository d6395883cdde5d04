import type { SAHPoolUtil } from '@sqlite.org/sqlite-wasm';

import { logger } from '../../platform/log';
import { Database } from './database';
import { prepare } from './migrate';
import { rescueOutbox } from './rescue';
import { loadSqlite } from './sqlite';
import { isDamage } from './storage-error';

const log = logger('velunkora.database');
const path = '/velunkora_cache_v1.sqlite';
const sidecars = ['-wal', '-journal'];

/** How long another window may take to let go of the store. */
const patience = 10_000;

/** The store on this device, once no other window has it open. */
export async function openStoreFile(): Promise<StoreFile> {
  const sqlite = loadSqlite();
  await ownStore();
  return new StoreFile(await openPool(await sqlite));
}

/** The lock ends with this worker, however that ends. */
function ownStore(): Promise<void> {
  return new Promise((resolve, reject) => {
    const holdForever = () => {
      resolve();
      return new Promise<never>(() => {});
    };
    const signal = AbortSignal.timeout(patience);
    navigator.locks.request('velunkora.store', { signal }, holdForever).catch(reject);
  });
}

async function openPool(sqlite: Awaited<ReturnType<typeof loadSqlite>>): Promise<SAHPoolUtil> {
  const options = {
    name: 'velunkora',
    directory: 'velunkora-store',
    initialCapacity: 4,
    verbosity: 0,
    preserveOnInitFailure: true, // without it a failed start deletes the learner's files
    forceReinitIfPreviouslyFailed: true, // not in the package's types
  };
  const end = performance.now() + patience;
  for (;;) {
    try {
      return await sqlite.installOpfsSAHPoolVfs(options);
    } catch (error) {
      // A worker that has just ended may keep its files a moment longer than its lock.
      const isFull = (error as Partial<Error>).name === 'QuotaExceededError';
      if (isFull || performance.now() > end) throw error;
      await new Promise((resolve) => setTimeout(resolve, 25));
    }
  }
}

export class StoreFile {
  private db: Database | null = null;

  constructor(private readonly pool: SAHPoolUtil) {}

  /** A file that turns out to be damaged is replaced, and the work done in the new one. */
  async use<T>(work: (db: Database) => T): Promise<T> {
    try {
      return work(this.open());
    } catch (error) {
      if (!isDamage(error)) throw error;
      await this.replace(error);
      return work(this.open());
    }
  }

  close(): void {
    this.db?.close();
    this.db = null;
  }

  private open(): Database {
    return (this.db ??= prepare(this.connect()));
  }

  private connect(): Database {
    return new Database(new this.pool.OpfsSAHPoolDb(path));
  }

  private async replace(error: unknown): Promise<void> {
    this.close();
    log.severe('local database file is damaged, setting it aside and starting again', error);
    await this.setAside();
    const damaged = this.connect();
    const outbox = rescueOutbox(damaged);
    damaged.close();
    for (const suffix of ['', ...sidecars]) this.pool.unlink(path + suffix);
    this.db = prepare(this.connect(), outbox);
    log.severe(`${outbox.length} queued mutations carried across`);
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
