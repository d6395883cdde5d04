import { SyncMutationKind } from '../../models/sync';
import { enumeration } from '../../records/enumeration';
import {
  requireInstant,
  requireJsonList,
  requireJsonObject,
  requireText,
} from '../../records/json/required';
import { textOrNull, type JsonObject } from '../../records/json/values';
import type { OneOf } from '../../records/kinds';
import type { Time } from '../../records/time';
import type { OutboxEntry } from '../tables/schema';
import { readPayload, timesOf, type ChangeTimes } from './push-protocol';

/** One change of a batch. */
export interface SyncPushEntry extends ChangeTimes {
  readonly clientMutationId: string;
  readonly kind: string;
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

const SyncPushStatus = enumeration('SyncPushStatus', ['applied', 'replayed', 'rejected']);
type SyncPushStatus = OneOf<typeof SyncPushStatus>;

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
