import { SyncMutationKind } from '../../models/sync';
import { enumeration } from '../../records/enumeration';
import { jsonOrNull } from '../../records/json/parse';
import {
  requireInstant,
  requireJsonList,
  requireJsonObject,
  requireText,
} from '../../records/json/required';
import {
  jsonObjectOrNull,
  mapOrEmpty,
  textOrNull,
  type JsonObject,
} from '../../records/json/values';
import type { OneOf } from '../../records/kinds';
import { isoText, type Duration, type Time } from '../../records/time';
import type { OutboxEntry } from '../tables/schema';

const SyncPushStatus = enumeration('SyncPushStatus', ['applied', 'replayed', 'rejected']);
type SyncPushStatus = OneOf<typeof SyncPushStatus>;

/** Where study changes go, many at once. All others have a path of their own. */
export const syncPushPath = '/api/sync/push';

/** One change of a batch. */
export interface SyncPushEntry {
  readonly clientMutationId: string;
  readonly kind: string;
  readonly occurredAt: string;
  /** Only where that was earlier: cards and the streak go by when they were studied. */
  readonly doneAt?: string;
  readonly payload: JsonObject;
}

/** Null when the row can never become a change that the server understands. */
export function buildSyncPushEntry(row: OutboxEntry, now: Time): SyncPushEntry | null {
  const kind = SyncMutationKind.fromWire(row.kind);
  const stored = readPayload(row);
  if (!kind || !stored) return null;
  const { clientMutationId: _, ...payload } = stored;
  const { clientMutationId, createdAt } = row;
  return { clientMutationId, kind: row.kind, ...timesOf(createdAt, now), payload };
}

/** What was done says when: it counts as of then, however late it arrives. */
export function timesOf(time: Time, now: Time): Pick<SyncPushEntry, 'occurredAt' | 'doneAt'> {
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

/** What its own request says. A deletion says all by its path, unless it may be undone: then its id tells when. */
export function requestBodyOf(row: Pick<OutboxEntry, 'method' | 'payload'>): JsonObject | null {
  const { clientMutationId: _, ...said } = readPayload(row) ?? {};
  return row.method === 'DELETE' && Object.keys(said).length === 0 ? null : readPayload(row);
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

export interface SyncPushResult {
  readonly status: SyncPushStatus;
  readonly error: string | null;
}

export interface SyncPushReply {
  readonly results: ReadonlyMap<string, SyncPushResult>;
  readonly serverTime: Time;
}

export function readSyncPushReply(data: unknown): SyncPushReply {
  const root = requireJsonObject(data, 'push');
  const results = requireJsonList(root.results, 'results').map(readResult);
  return {
    results: new Map(results),
    serverTime: requireInstant(root.serverTime, 'serverTime'),
  };
}

function readResult(value: unknown): [id: string, result: SyncPushResult] {
  const json = requireJsonObject(value, 'result');
  const id = requireText(json.clientMutationId, 'result.clientMutationId');
  const status = SyncPushStatus.fromWire(json.status) ?? 'rejected';
  return [id, { status, error: textOrNull(json.error) }];
}
