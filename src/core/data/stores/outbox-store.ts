import { sql } from 'kysely';

import { joinedChoiceId } from '../../account/choice-id';
import { jsonOrNull } from '../../records/json/parse';
import { mapOrEmpty, type JsonObject } from '../../records/json/values';
import type { Database } from '../database/database';
import { anyOf, query } from '../tables/query';
import { outboxEntries, type OutboxEntry } from '../tables/schema';

/** A change on its way into the outbox, and whose it is. */
export type NewOutboxEntry = Pick<
  OutboxEntry,
  'userId' | 'clientMutationId' | 'kind' | 'method' | 'path' | 'payload' | 'createdAt'
>;

/** Queues a change once: a second one with the same id gives the first back. */
export function insertOutboxEntry(db: Database, entry: NewOutboxEntry): OutboxEntry {
  outboxEntries.insertOrIgnore(db, entry);
  return outboxEntries.find(db, { clientMutationId: entry.clientMutationId }) as OutboxEntry;
}

/** Lets a change that was refused wait once more. */
export function renewOutboxEntry(db: Database, id: number): OutboxEntry {
  const anew = { status: 'pending', attempts: 0, lastAttemptAt: null, lastError: null } as const;
  outboxEntries.update(db, { id }, anew);
  return outboxEntries.find(db, { id }) as OutboxEntry;
}

/**
 * Of choices of one kind only the last counts. It takes the place of those that wait, and says what they
 * said: else one that the server failed over could arrive after it.
 */
export function insertOutboxChoice(db: Database, entry: NewOutboxEntry): OutboxEntry {
  const older = listWaitingChoices(db, entry.userId, entry.kind);
  for (const { id } of older) outboxEntries.delete(db, { id });
  const all = [...older, entry];
  const clientMutationId = joinedChoiceId(all.map((one) => one.clientMutationId));
  const payload = JSON.stringify({ ...saidBy(all), clientMutationId });
  return insertOutboxEntry(db, { ...entry, clientMutationId, payload });
}

/** What a learner has chosen of one kind, and the server has not heard yet. */
export const readWaitingChoice = (db: Database, userId: string, kind: string): JsonObject =>
  saidBy(listWaitingChoices(db, userId, kind));

const listWaitingChoices = (db: Database, userId: string, kind: string) =>
  outboxEntries
    .select(db, { userId, kind }, { orderBy: 'createdAt' })
    .filter(({ status }) => status !== 'rejected');

/** All together; of two that say the same thing the later one counts. */
function saidBy(choices: readonly Pick<OutboxEntry, 'payload'>[]): JsonObject {
  const said = choices.map(({ payload }) => mapOrEmpty(jsonOrNull(payload)));
  const { clientMutationId: _, ...choice } = Object.assign({}, ...said) as JsonObject;
  return choice;
}

/** Changes that the server has failed over more often than this are late: the others overtake them. */
export const patience = 2;

/**
 * How often the server has failed over a change that is late, else 0. Where there was no answer at all it takes
 * longer: it may have been the line each time.
 */
export const lateTries = sql<number>`iif(attempts > iif(last_error = 'server.0', 5, ${patience}), attempts, 0)`;

interface OutboxCounts {
  /** Not confirmed yet, also while it is being sent. */
  readonly pending: number;
  /** Those among them that the server fails over again and again. */
  readonly late: number;
  readonly refused: number;
}

export function countOutbox(db: Database, userId: string): OutboxCounts {
  const counts = query
    .selectFrom('outbox_entries')
    .select(({ fn }) => [
      fn.countAll<number>().filterWhere('status', '<>', 'rejected').as('pending'),
      fn
        .countAll<number>()
        .filterWhere((entry) =>
          entry.and([entry('status', '<>', 'rejected'), entry(lateTries, '>', 0)]),
        )
        .as('late'),
      fn.countAll<number>().filterWhere('status', '=', 'rejected').as('refused'),
    ])
    .where('user_id', '=', userId);
  return db.rows(counts)[0] ?? { pending: 0, late: 0, refused: 0 };
}

export const listRejectedOutbox = (db: Database, userId: string): readonly OutboxEntry[] =>
  outboxEntries.select(db, { userId, status: 'rejected' }, { orderBy: 'createdAt' });

/** The changes of some kinds that wait, and those that were refused, the oldest first. */
export function listOutboxOf(
  db: Database,
  userId: string,
  ...kinds: readonly string[]
): readonly OutboxEntry[] {
  const changes = query
    .selectFrom('outbox_entries')
    .selectAll()
    .where('user_id', '=', userId)
    .where('kind', 'in', anyOf(kinds))
    .orderBy('id');
  return outboxEntries.rows(db, changes);
}

/** A server that is down fails over all of them: the oldest are enough for a learner to look at. */
export function listLateOutbox(db: Database, userId: string): readonly OutboxEntry[] {
  const late = query
    .selectFrom('outbox_entries')
    .selectAll()
    .where('user_id', '=', userId)
    .where('status', '<>', 'rejected')
    .where(lateTries, '>', 0)
    .orderBy('created_at')
    .orderBy('id')
    .limit(20);
  return outboxEntries.rows(db, late);
}

/** Changes that were queued before it was known who is signed in belong to that learner. */
export const claimOwnerlessOutbox = (db: Database, userId: string): number =>
  outboxEntries.update(db, { userId: '' }, { userId });
