import sqlite3InitModule, { type Sqlite3Static } from '@sqlite.org/sqlite-wasm';

/** SQLite prints every failing statement; the failures themselves reach whoever asked. */
const silence = { sqlite3ApiConfig: { warn() {} } };

let loading: Promise<Sqlite3Static> | null = null;

export function loadSqlite(): Promise<Sqlite3Static> {
  Object.assign(globalThis, silence);
  return (loading ??= sqlite3InitModule());
}
