import { deepEquals } from '../records/equality';
import type { SettingChange } from './save-batcher';

/** Changes whose answer never came, by their settings. The account may have taken them all the same. */
export class LostAnswers {
  private readonly changes = new Map<string, SettingChange>();

  get isEmpty(): boolean {
    return this.changes.size === 0;
  }

  add(key: string, change: SettingChange): void {
    this.changes.set(key, change);
  }

  /** The learner has chosen again. */
  forget(key: string): void {
    this.changes.delete(key);
  }

  /** Puts in force again what has arrived after all. */
  settle(onAccount: ReadonlyMap<string, unknown>): void {
    const changes = [...this.changes.values()];
    this.changes.clear();
    for (const { patch, value, apply } of changes) {
      const isTaken = Object.entries(patch).every(([key, one]) =>
        deepEquals(onAccount.get(key), one),
      );
      if (isTaken) apply(value);
    }
  }
}
