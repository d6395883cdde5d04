import { logger } from '../../platform/log';
import type { Database, SqlRow } from '../database/database';

const log = logger('velunkora.database');

/** Makes room for the server's copy of a row that cannot be read: the next pull brings everything anew. */
export function dropRow(db: Database, table: string, { id }: SqlRow, reason: unknown): void {
  log.severe(`dropped row ${id} of ${table}, which cannot be read`, reason);
  db.run(`DELETE FROM "${table}" WHERE id = ?`, [id ?? null]);
  db.run('DELETE FROM sync_cursors');
}
