import { logger } from '../../platform/log';
import { columnName, quoted } from '../tables/creation';
import { migrationSteps, schemaVersion } from '../tables/migration-steps';
import { schemaEntities, tables } from '../tables/schema-entities';
import type { Database, SqlRow } from './database';
import { rescueOutbox } from './rescue';
import { isDeviceFault } from './storage-error';

const log = logger('velunkora.database');

/** Everything between opening a file and using it. It takes in what was rescued from another one. */
export function prepare(db: Database, rescued: readonly SqlRow[] = []): Database {
  try {
    // With less than FULL, a power cut may undo what the learner was told is saved.
    db.raw.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL');
    // 2 MB. Left alone the log takes eight, and the browser sets aside more, which a full device does not have.
    db.raw.exec('PRAGMA wal_autocheckpoint = 250');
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
  if (db.raw.selectValue('SELECT count(*) FROM sqlite_master') === 0) return build(db);
  const version = Number(db.raw.selectValue('PRAGMA user_version'));
  try {
    if (version < schemaVersion) db.transaction(() => upgrade(db, version));
    for (const table of tables) checkForm(db, table);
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

/** Fails where a damaged byte has changed the name of a table or column, or made one that nobody fills. */
function checkForm(db: Database, { name, columns }: (typeof tables)[number]): void {
  const names = ['id', ...Object.keys(columns)];
  db.raw.prepare(`SELECT ${names.map(quoted).join(', ')} FROM "${name}"`).finalize();
  const unfilled = db.raw.selectValue(
    `SELECT count(*) FROM pragma_table_info('${name}') WHERE "notnull" AND dflt_value IS NULL
      AND name NOT IN (${names.map((field) => `'${columnName(field)}'`).join(', ')})`,
  );
  if (unfilled !== 0) throw new Error(`Nobody fills all columns of ${name}`);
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

/** Their old numbers may have been given to others. A column with a damaged name is known by its place. */
function restore(db: Database, rows: readonly SqlRow[]): void {
  const places = db
    .rows("SELECT name FROM pragma_table_info('outbox_entries')")
    .map(({ name }) => String(name));
  for (const row of rows) {
    const values = new Map(
      Object.entries(row).map(([name, value], at) => [
        places.includes(name) ? name : places[at],
        value,
      ]),
    );
    values.delete('id');
    values.delete(undefined);
    const names = [...values.keys()].map((name) => `"${name}"`).join(', ');
    const marks = [...values.keys()].map(() => '?').join(', ');
    const sql = `INSERT OR IGNORE INTO outbox_entries (${names}) VALUES (${marks})`;
    db.run(sql, [...values.values()]);
  }
}

const setVersion = (db: Database) => db.raw.exec(`PRAGMA user_version = ${schemaVersion}`);
