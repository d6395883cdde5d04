import type { Database } from '../database/database';
import { query } from '../tables/query';
import { telemetryEvents } from '../tables/schema';
import { tables } from '../tables/schema-entities';

/** Every table that holds rows of learners, so that none is forgotten here. */
const owned = tables.filter(({ columns }) => 'userId' in columns).map(({ name }) => name);

/** Changes below these paths are no study: they still have to arrive after a learner begins anew. */
const aside = ['/api/user/%', '/api/feedback%'];

/** The server has forgotten what the learner studied: the next pull begins from the start. */
export function forgetStudy(db: Database, userId: string): void {
  for (const table of owned) if (table !== 'outbox_entries') forgetRows(db, table, userId);
  let study = query.deleteFrom('outbox_entries').where('user_id', '=', userId);
  for (const path of aside) study = study.where('path', 'not like', path);
  db.run(study);
}

/** Leaves nothing of a learner. Others on this device keep theirs. */
export function forgetLearner(db: Database, userId: string): void {
  db.raw.exec('PRAGMA secure_delete = ON'); // else the file keeps the texts until it needs the room
  for (const table of owned) forgetRows(db, table, userId);
  telemetryEvents.delete(db, {});
}

const forgetRows = (db: Database, table: string, userId: string): number =>
  db.run(`DELETE FROM ${table} WHERE user_id = ?`, [userId]);
