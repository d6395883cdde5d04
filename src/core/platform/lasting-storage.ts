import { appLog } from './log';
import type { TextStorage } from './prefs';
import { whenIdle } from './when-idle';

const database = 'velunkora-changes';
const changes = 'changes';
const countKey = 'velunkora_changes';

interface Change {
  readonly number: number;
  /** Null where the text was removed. */
  readonly text: string | null;
}

interface Journal {
  readonly file: IDBDatabase;
  /** By key, what an earlier run has changed and the browser has lost. */
  readonly lost: ReadonlyMap<string, string | null>;
}

/**
 * The browser brings its texts to the disk up to a minute late, and forgets the last ones when it is
 * killed. So each change is noted in a database too, which keeps it at once.
 */
export class LastingStorage implements TextStorage {
  private readonly kept: number;
  private journal: Promise<Journal> | null = null;

  constructor(private readonly storage: TextStorage) {
    this.kept = this.count;
  }

  get length(): number {
    return this.storage.length;
  }
  key = (index: number): string | null => this.storage.key(index);
  getItem = (key: string): string | null => this.storage.getItem(key);

  setItem(key: string, text: string): void {
    if (this.getItem(key) === text) return;
    this.storage.setItem(key, text);
    this.note(key, text);
  }

  removeItem(key: string): void {
    if (key === countKey || this.getItem(key) === null) return;
    this.storage.removeItem(key);
    this.note(key, null);
  }

  /** Brings back what was lost. False when nothing was. */
  async recover(): Promise<boolean> {
    const { lost } = await this.open();
    const missing = [...lost].filter(([key, text]) => this.getItem(key) !== text);
    for (const [key, text] of missing) {
      if (text === null) this.removeItem(key);
      else this.setItem(key, text);
    }
    return missing.length > 0;
  }

  /** The number of the last change, kept together with it. */
  private get count(): number {
    return Number(this.storage.getItem(countKey));
  }

  private note(key: string, text: string | null): void {
    const change: Change = { number: this.count + 1, text };
    try {
      this.storage.setItem(countKey, String(change.number));
    } catch {
      // A device that is full: the change is noted all the same.
    }
    this.open()
      .then(({ file }) =>
        file.transaction(changes, 'readwrite').objectStore(changes).put(change, key),
      )
      .catch((error: unknown) => appLog.fine(`"${key}" is kept late: ${String(error)}`));
  }

  private open(): Promise<Journal> {
    return (this.journal ??= openJournal(this.kept));
  }
}

/** What was lost is read before anything new is written over it. */
async function openJournal(kept: number): Promise<Journal> {
  const isThere = (await indexedDB.databases()).some(({ name }) => name === database);
  if (!isThere) await whenIdle(); // making it would hold up the very first picture
  const opening = indexedDB.open(database, 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore(changes);
  const file = await resultOf(opening);
  const store = file.transaction(changes).objectStore(changes);
  const [keys, all] = await Promise.all([
    resultOf(store.getAllKeys() as IDBRequest<string[]>),
    resultOf(store.getAll() as IDBRequest<Change[]>),
  ]);
  const lost = new Map<string, string | null>();
  for (const [index, key] of keys.entries()) {
    const change = all[index];
    if (change && change.number > kept) lost.set(key, change.text);
  }
  return { file, lost };
}

const resultOf = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The database failed.'));
  });
