import { jsonOrNull } from '../../records/json/parse';
import { jsonObjectOrNull, mapOrEmpty, type JsonObject } from '../../records/json/values';
import { isoText, type Duration, type Time } from '../../records/time';
import type { OutboxEntry } from '../tables/schema';

/** Where study changes go, many at once. All others have a path of their own. */
export const syncPushPath = '/api/sync/push';

/** When a change was made. */
export interface ChangeTimes {
  readonly occurredAt: string;
  /** Only where that was earlier: cards and the streak go by when they were studied. */
  readonly doneAt?: string;
}

/** What was done says when: it counts as of then, however late it arrives. */
export function timesOf(time: Time, now: Time): ChangeTimes {
  const counted = clampOccurredAt(time, now);
  return { occurredAt: isoText(counted), ...(time < counted && { doneAt: isoText(time) }) };
}

/** What the server hears of a change. */
export function readPayload({ payload }: Pick<OutboxEntry, 'payload'>): JsonObject | null {
  const kept = jsonObjectOrNull(jsonOrNull(payload));
  if (!kept) return null;
  const { here: _, ...told } = kept;
  return told;
}

/** What a request of its own says. For a deletion its path is enough, unless it may be undone: then it is dated. */
export function requestBodyOf(row: Pick<OutboxEntry, 'method' | 'payload'>): JsonObject | null {
  const payload = readPayload(row);
  const hasOnlyId = Object.keys(payload ?? {}).join() === 'clientMutationId';
  return row.method === 'DELETE' && hasOnlyId ? null : payload;
}

/** The same with what only this device goes by. */
export const knownOf = (row: Pick<OutboxEntry, 'payload'>): JsonObject => ({
  ...readPayload(row),
  ...mapOrEmpty(mapOrEmpty(jsonOrNull(row.payload)).here),
});

const minute = 60_000;

/** So long what was done without a connection counts as of then. */
export const longestWay: Duration = 14 * 24 * 60 * minute;

/** The server takes no changes from the future, nor from long ago. */
export function clampOccurredAt(time: Time, now: Time): Time {
  return time > now + 2 * minute ? now : Math.max(time, now - longestWay);
}
