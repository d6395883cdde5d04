import type { TextStorage } from './prefs';

/** A storage for tests: it ends with them. */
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
