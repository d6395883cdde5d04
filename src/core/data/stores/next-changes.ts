import { sql } from 'kysely';

import { cardKinds } from '../../models/card-kinds';
import { isoText, type Time } from '../../records/time';
import type { Database } from '../database/database';
import { syncPushPath } from '../sync/push-protocol';
import { anyOf, query } from '../tables/query';
import { outboxEntries, type OutboxEntry } from '../tables/schema';
import { lateTries, patience } from './outbox-store';

interface NextChanges {
  /** Answers to cards, and what was done with a card between them. */
  readonly study: readonly OutboxEntry[];
  readonly others: readonly OutboxEntry[];
}

/**
 * Takes the oldest changes that wait, and marks them as being sent: of study changes as many as of all others,
 * so that neither keep the others back. The more often the server has failed over a card or a feature, the later
 * it comes.
 */
export function takePendingOutbox(
  db: Database,
  userId: string,
  now: Time,
  limit: number,
): NextChanges {
  const waiting = query
    .selectFrom('outbox_entries')
    .selectAll()
    .where('user_id', '=', userId)
    .where('status', '=', 'pending')
    .limit(limit);
  const study = waiting
    .where(isStudy)
    .orderBy(lateTriesOfCard)
    .orderBy(triesOfCard, 'desc')
    .orderBy('id');
  const others = waiting
    .where((entry) => entry.not(isStudy))
    .orderBy((entry) => entry.fn('max', [triesOfFeature, entry.val(patience)]))
    .orderBy(lateTries)
    .orderBy('created_at')
    .orderBy('id');
  const taken = { study: outboxEntries.rows(db, study), others: outboxEntries.rows(db, others) };
  const sending = query
    .updateTable('outbox_entries')
    .set({ status: 'inFlight', last_attempt_at: isoText(now) })
    .where('id', 'in', anyOf([...taken.study, ...taken.others].map(({ id }) => id)));
  db.run(sending);
  return taken;
}

/** Whatever an earlier run has left half sent waits again. A repeat does no harm. */
export const recoverInFlightOutbox = (db: Database, userId: string): number =>
  db.run(
    query
      .updateTable('outbox_entries')
      .set({ status: 'pending' })
      .where('user_id', '=', userId)
      .where('status', 'not in', ['pending', 'rejected']),
  );

/** Its changes may build on each other, and stay in order: a word is collected, and then paused. */
const triesOfFeature = sql<number>`sum(attempts) OVER (PARTITION BY substr(kind, 1, instr(kind || '.', '.') - 1))`;

/**
 * A card that is begun anew has its place among the answers: those given later are about the new card. So has its
 * pause, which a new beginning ends.
 */
const isStudy = sql<boolean>`(path = ${syncPushPath} OR kind = 'collection.reset'
  OR (user_id, status, path || '/reset')
    IN (SELECT user_id, status, path FROM outbox_entries WHERE kind = 'collection.reset'))`;

const keysInAnswers = Object.values(cardKinds).map(({ identity }) =>
  sql.join(
    Object.keys(identity).map((field) => sql`(payload ->> ${field})`),
    sql` || ':' || `,
  ),
);

/** Of words, the card that asks for the meaning is paused and begun anew. */
const cardKey = sql`CASE
  WHEN path <> ${syncPushPath} THEN CAST(replace(path, '/api/collection/', '') AS INTEGER) || ':jp_to_en'
  WHEN json_valid(payload) THEN coalesce(${sql.join(keysInAnswers)}) END`;

/** Up to a change, by the ids: they tell the order also where the device's clock is wrong. */
const ofCard = sql`OVER (PARTITION BY coalesce(${cardKey}, id) ORDER BY id)`;

/** What was done with one card arrives in that order: what follows there on a late change is as late. */
const lateTriesOfCard = sql<number>`max(${lateTries}) ${ofCard}`;

/** What the server has failed over as often stands together, as only that goes out together. */
const triesOfCard = sql<number>`min(attempts) ${ofCard}`;
