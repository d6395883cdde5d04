import type { Database } from '../database/database';
import { query } from '../tables/query';
import {
  cards,
  contentCacheEntries,
  lessonNotes,
  lessonProgress,
  localReviews,
  outboxEntries,
  senseUnlocks,
  syncCursors,
  telemetryEvents,
} from '../tables/schema';

/** Changes below these paths are no study: they still have to arrive after a learner begins anew. */
const aside = ['/api/user/%', '/api/feedback%'];

/** The server has forgotten what the learner studied: the next pull begins from the start. */
export function forgetStudy(db: Database, userId: string): void {
  forgetRows(db, userId);
  let study = query.deleteFrom('outbox_entries').where('user_id', '=', userId);
  for (const path of aside) study = study.where('path', 'not like', path);
  db.run(study);
}

/** Leaves nothing of a learner. Others on this device keep theirs. */
export function forgetLearner(db: Database, userId: string): void {
  db.raw.exec('PRAGMA secure_delete = ON'); // else the file keeps the texts until it needs the room
  forgetRows(db, userId);
  outboxEntries.delete(db, { userId });
  telemetryEvents.delete(db, {});
}

function forgetRows(db: Database, userId: string): void {
  cards.delete(db, { userId });
  localReviews.delete(db, { userId });
  lessonProgress.delete(db, { userId });
  lessonNotes.delete(db, { userId });
  senseUnlocks.delete(db, { userId });
  syncCursors.delete(db, { userId });
  contentCacheEntries.delete(db, { userId });
}
