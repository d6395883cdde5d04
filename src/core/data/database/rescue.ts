import { logger } from '../../platform/log';
import { outboxEntries } from '../tables/schema';
import type { Database, SqlRow } from './database';

const log = logger('velunkora.database');

/**
 * The queued changes as they are stored: all else can be had from the server again. The file may be
 * damaged, and a row that cannot be read does not cost the others.
 */
export function rescueOutbox(db: Database): readonly SqlRow[] {
  const ids = new Set<number>();
  const rows: SqlRow[] = [];
  const problems = new Set<unknown>();
  const attempt = (read: () => void) => {
    try {
      read();
    } catch (error) {
      problems.add(String(error));
    }
  };
  // Else a damaged description of one table hides all the others.
  const ignoreDescriptions = () => db.raw.exec('PRAGMA writable_schema = ON');
  attempt(() => {
    ignoreDescriptions();
    // One of its names may be damaged too.
    const own = `UPDATE sqlite_master
      SET type = 'table', name = 'outbox_entries', tbl_name = 'outbox_entries', sql = ?
      WHERE name = 'outbox_entries' OR tbl_name = 'outbox_entries' AND sql LIKE 'CREATE TABLE%'`;
    db.run(own, [outboxEntries.creation.replace('IF NOT EXISTS ', '')]);
    db.raw.exec('PRAGMA writable_schema = RESET');
  });
  attempt(ignoreDescriptions);
  // Each way through the table ends at the first damaged place, so it is gone through from all ends.
  for (const order of ['id', 'id DESC', 'client_mutation_id', 'client_mutation_id DESC']) {
    const sql = `SELECT id FROM outbox_entries ORDER BY ${order}`;
    attempt(() => db.raw.exec({ sql, rowMode: 0, callback: (id) => void ids.add(Number(id)) }));
  }
  for (const id of Array.from(ids).sort((a, b) => a - b)) {
    attempt(() => rows.push(...db.rows('SELECT * FROM outbox_entries WHERE id = ?', [id])));
  }
  attempt(() => db.raw.exec('PRAGMA writable_schema = OFF'));
  if (problems.size > 0)
    log.severe('could not rescue the outbox before rebuild', [...problems].join('; '));
  return rows;
}
