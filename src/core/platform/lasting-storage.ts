import { KeyedDatabase } from './keyed-database';
import { appLog } from './log';
import type { TextStorage } from './prefs';
import { whenIdle } from './when-idle';

const countKey = 'velunkora_changes';

interface Change {
  readonly key: string;
  readonly number: number;
  /** Null where the text was removed. */
  readonly text: string | null;
}

/**
 * The browser brings its texts to the disk up to a minute late, and forgets the last ones when it is
 * killed. So each change is noted in a database too, which keeps it at once.
 */
export class LastingStorage implements TextStorage {
  private readonly kept: number;
  private readonly journal = new KeyedDatabase('velunkora-changes', 'changes');
  private lost: Promise<readonly Change[]> | null = null;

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
    const lost = await this.findLost();
    const missing = lost.filter(({ key, text }) => this.getItem(key) !== text);
    for (const { key, text } of missing) {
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
    const change: Change = { key, number: this.count + 1, text };
    try {
      this.storage.setItem(countKey, String(change.number));
    } catch {
      // A device that is full: the change is noted all the same.
    }
    this.findLost()
      .then(() => this.journal.run('readwrite', (store) => store.put(change, key)))
      .catch((error: unknown) => appLog.fine(`"${key}" is kept late: ${String(error)}`));
  }

  /** What an earlier run has changed and the browser has lost: read before it is written over. */
  private findLost(): Promise<readonly Change[]> {
    return (this.lost ??= changesAfter(this.kept, this.journal));
  }
}

async function changesAfter(kept: number, journal: KeyedDatabase): Promise<readonly Change[]> {
  if (!(await journal.exists())) await whenIdle(); // making it would hold up the very first picture
  const changes = await journal.run<readonly Change[]>('readonly', (store) => store.getAll());
  return changes.filter(({ number }) => number > kept);
}
