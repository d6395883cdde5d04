import { logger } from '../../platform/log';
import type { StoredValue } from '../tables/column';
import { migrationSteps, schemaVersion } from '../tables/migration-steps';
import { outboxEntries } from '../tables/schema';
import { schemaEntities } from '../tables/schema-entities';
import type { Database, SqlRow } from './database';
import { rescueOutbox } from './rescue';
import { isDeviceFault } from './storage-error';

const log = logger('velunkora.database');

/** Everything between opening a file and using it. It takes in what was rescued from another one. */
export function prepare(db: Database, rescued: readonly SqlRow[] = []): Database {
  try {
    // With less than FULL, a power cut may undo what the learner was told is saved.
    db.raw.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL');
    migrate(db);
    if (rescued.length > 0) db.transaction(() => restore(db, rescued));
    db.forget();
    db.raw.exec('PRAGMA foreign_keys = ON');
    return db;
  } catch (error) {
    db.close();
    throw error;
  }
}

/** Brings a file to the present form. Each way is one transaction together with its version. */
function migrate(db: Database): void {
  const version = Number(db.raw.selectValue('PRAGMA user_version'));
  if (version === 0) return build(db);
  if (version >= schemaVersion) return;
  try {
    db.transaction(() => upgrade(db, version));
  } catch (error) {
    if (isDeviceFault(error)) throw error;
    log.severe(`migration ${version} to ${schemaVersion} failed`, error);
    rebuild(db);
  }
}

function upgrade(db: Database, from: number): void {
  for (const { version, description, statements } of migrationSteps) {
    if (from >= version) continue;
    log.info(`migrating to ${version}: ${description}`);
    for (const statement of statements) db.raw.exec(statement);
  }
  setVersion(db);
}

/** Begins anew with the changes that are still to be sent. The next pull brings all else back. */
function rebuild(db: Database): void {
  const outbox = rescueOutbox(db);
  db.transaction(() => {
    const tables = db.rows(
      "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'",
    );
    for (const { name } of tables) {
      db.raw.exec(`DROP TABLE IF EXISTS "${String(name).replaceAll('"', '""')}"`);
    }
    build(db, outbox);
  });
  log.severe(
    `rebuilt the local database after a failed migration, ${outbox.length} queued mutations carried across`,
  );
}

function build(db: Database, outbox: readonly SqlRow[] = []): void {
  db.transaction(() => {
    for (const entity of schemaEntities) db.raw.exec(entity);
    restore(db, outbox);
    setVersion(db);
  });
}

/** Their old numbers may have been given to others. */
function restore(db: Database, rows: readonly SqlRow[]): void {
  const known = new Set(
    db.rows("SELECT name FROM pragma_table_info('outbox_entries')").map(({ name }) => name),
  );
  for (const row of rows) {
    const columns = Object.keys(row).filter((name) => known.has(name) && name !== 'id');
    const names = columns.map((name) => `"${name}"`).join(', ');
    const marks = columns.map(() => '?').join(', ');
    db.run(
      `INSERT OR IGNORE INTO outbox_entries (${names}) VALUES (${marks})`,
      columns.map((name) => soundValue(name, row[name] ?? null)),
    );
  }
}

/** A row from a damaged file may say anything, but without its times none of the others could be read. */
function soundValue(name: string, value: StoredValue): StoredValue {
  if (value === null || !name.endsWith('_at')) return value;
  try {
    outboxEntries.columns.createdAt.read(value);
    return value;
  } catch {
    return new Date().toISOString();
  }
}

const setVersion = (db: Database) => db.raw.exec(`PRAGMA user_version = ${schemaVersion}`);
