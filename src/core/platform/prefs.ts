import { jsonObjectOrNull, type JsonObject } from '../records/json/values';
import { mustOverride } from '../state/missing-override';
import { provider } from '../state/provider';
import { appLog } from './log';

export type TextStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'key' | 'length'>;

/** Short texts by key, kept on the device. */
export class Prefs {
  constructor(private readonly storage: TextStorage) {}

  read(key: string): string | null {
    return this.storage.getItem(key);
  }

  /** A device without space keeps what it had; the application goes on with what it knows. */
  write(key: string, text: string): void {
    try {
      this.storage.setItem(key, text);
    } catch (error) {
      appLog.warning(`Preference "${key}" could not be stored.`, error);
    }
  }

  remove(key: string): void {
    this.storage.removeItem(key);
  }

  /** Also what a feature of another version has stored. */
  removeAllBut(kept: readonly string[]): void {
    const { storage } = this;
    const keys = Array.from({ length: storage.length }, (_, index) => storage.key(index));
    for (const key of keys) if (key !== null && !kept.includes(key)) storage.removeItem(key);
  }

  /** A JSON object; one that is damaged is dropped. */
  readJson(key: string): JsonObject | null {
    const text = this.read(key);
    if (text === null) return null;
    try {
      const value = jsonObjectOrNull(JSON.parse(text));
      if (!value) throw new Error('Not a JSON object');
      return value;
    } catch (error) {
      appLog.warning(`Preference "${key}" was unreadable, dropping it. ${String(error)}`);
      this.remove(key);
      return null;
    }
  }

  writeJson(key: string, value: JsonObject): void {
    this.write(key, JSON.stringify(value));
  }
}

export const prefsProvider = provider<Prefs>('prefsProvider', mustOverride('prefs'));

/** For tests. */
export class MemoryStorage implements TextStorage {
  private readonly texts = new Map<string, string>();

  get length(): number {
    return this.texts.size;
  }
  key = (index: number): string | null => [...this.texts.keys()][index] ?? null;

  getItem = (key: string): string | null => this.texts.get(key) ?? null;
  setItem = (key: string, text: string): void => void this.texts.set(key, text);
  removeItem = (key: string): void => void this.texts.delete(key);
}
