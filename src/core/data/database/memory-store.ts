import { Database } from './database';
import { prepare } from './migrate';
import { perform, type Store } from './operations';
import { loadSqlite } from './sqlite';

/** For tests: a database in memory, reached like the real one, and directly. */
export async function memoryStore(): Promise<{ readonly store: Store; readonly db: Database }> {
  const sqlite = await loadSqlite();
  const db = prepare(new Database(new sqlite.oo1.DB(':memory:')));
  return { store: storeOver(db), db };
}

export function storeOver(db: Database): Store {
  return new Proxy({} as Store, {
    get: (_, name) =>
      name === 'then'
        ? undefined
        : async (...values: readonly unknown[]) =>
            perform(db, String(name), structuredClone(values)),
  });
}
