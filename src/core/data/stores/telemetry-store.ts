import type { Time } from '../../records/time';
import type { Database } from '../database/database';
import { query } from '../tables/query';
import { telemetryEvents, type TelemetryEventRow, type TelemetryKind } from '../tables/schema';
import type { InsertOf } from '../tables/table';

const most = 5000;

type NewTelemetry = Pick<
  InsertOf<typeof telemetryEvents>,
  'eventId' | 'name' | 'stage' | 'kind' | 'payload' | 'occurredAt'
>;

/**
 * Queues an event, or gives null when there is no room. Times never run backwards in the queue:
 * gives back the one that the event has got. `last` is the one before, where that is known.
 */
export function insertTelemetry(db: Database, event: NewTelemetry, last: Time | null): Time | null {
  if (!ensureQueueRoom(db, event.kind)) return null;
  const before = last ?? newestTime(db) ?? -Infinity;
  const occurredAt = Math.max(event.occurredAt, before);
  const clockAdjusted = event.occurredAt < before;
  telemetryEvents.insertOrIgnore(db, { ...event, occurredAt, clockAdjusted });
  return occurredAt;
}

/** The oldest that wait, marked as being sent. */
export function claimTelemetryBatch(db: Database, limit: number): readonly TelemetryEventRow[] {
  const batch = telemetryEvents.select(db, { status: 'pending' }, { orderBy: 'id', limit });
  for (const { id } of batch) telemetryEvents.update(db, { id }, { status: 'inFlight' });
  return batch;
}

export function releaseTelemetryBatch(db: Database, batch: readonly TelemetryEventRow[]): void {
  for (const { id, attempts } of batch) {
    telemetryEvents.update(db, { id }, { status: 'pending', attempts: attempts + 1 });
  }
}

export function deleteTelemetry(db: Database, eventIds: readonly string[]): void {
  for (const eventId of eventIds) telemetryEvents.delete(db, { eventId });
}

export const recoverInFlightTelemetry = (db: Database): number =>
  telemetryEvents.update(db, { status: 'inFlight' }, { status: 'pending' });

function newestTime(db: Database): Time | null {
  const last = query.selectFrom('telemetry_events').selectAll().orderBy('id', 'desc').limit(1);
  return telemetryEvents.rows(db, last)[0]?.occurredAt ?? null;
}

/** Product events make way for everything, crashes only for crashes. */
function ensureQueueRoom(db: Database, kind: TelemetryKind): boolean {
  const all = query
    .selectFrom('telemetry_events')
    .select(({ fn }) => fn.countAll<number>().as('count'));
  const excess = (db.rows(all)[0]?.count ?? 0) - most + 1;
  if (excess <= 0) return true;
  const rest = excess - evictOldest(db, 'product', excess);
  return rest === 0 || (kind === 'crash' && evictOldest(db, 'crash', rest) === rest);
}

const evictOldest = (db: Database, kind: TelemetryKind, count: number): number =>
  db.run(
    query
      .deleteFrom('telemetry_events')
      .where('id', 'in', (all) =>
        all
          .selectFrom('telemetry_events')
          .select('id')
          .where('kind', '=', kind)
          .orderBy('id')
          .limit(count),
      ),
  );
