import { migrationSteps } from '../tables/migration-steps';
import type { Database } from './database';

const first = `CREATE TABLE outbox_entries (
  id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, client_mutation_id TEXT NOT NULL UNIQUE,
  kind TEXT NOT NULL, method TEXT NOT NULL, path TEXT NOT NULL, payload TEXT NOT NULL,
  status TEXT NOT NULL DEFAULT 'pending', attempts INTEGER NOT NULL DEFAULT 0,
  created_at TEXT NOT NULL, last_attempt_at TEXT NULL, last_error TEXT NULL)`;

/** For tests: gives an empty file the form that it had in a released version. */
export function takeReleasedForm(db: Database, version: number): void {
  db.raw.exec(first);
  for (const step of migrationSteps) {
    if (step.version <= version) db.raw.exec(step.statements.join(';'));
  }
  db.raw.exec(`PRAGMA user_version = ${version}`);
}
