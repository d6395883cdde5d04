import { SyncScope } from '../../models/sync';
import type { ApiClient } from '../../network/client';
import type { Result } from '../../network/failure';
import {
  requireInstant,
  requireJsonList,
  requireJsonObject,
  requireText,
} from '../../records/json/required';
import type { JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';

export interface PulledChange {
  /** Null for a scope that this version does not know. */
  readonly scope: SyncScope | null;
  readonly id: string;
  readonly updatedAt: Time;
  readonly data: JsonObject;
}

export interface PulledTombstone {
  readonly scope: SyncScope | null;
  readonly id: string;
}

/** A part of what has changed on the server since a cursor, and the next cursor. */
export interface SyncPullPage {
  readonly changes: readonly PulledChange[];
  readonly tombstones: readonly PulledTombstone[];
  readonly cursor: string;
  readonly hasMore: boolean;
  readonly serverTime: Time;
}

export function fetchPullPage(
  api: ApiClient,
  scope: SyncScope,
  since: string | null,
  isWanted: () => boolean,
): Promise<Result<SyncPullPage>> {
  const query = { scopes: SyncScope.wire[scope], ...(since === null ? {} : { since }) };
  return api.getWithMeta('/api/sync/pull', readPullPage, query, { isWanted });
}

export function readPullPage(data: unknown): SyncPullPage {
  const root = requireJsonObject(data, 'pull');
  return {
    changes: requireJsonList(root.changes, 'changes').map(readChange),
    tombstones: requireJsonList(root.tombstones, 'tombstones').map(readTombstone),
    cursor: requireText(root.cursor, 'cursor'),
    hasMore: root.hasMore === true,
    serverTime: requireInstant(root.serverTime, 'serverTime'),
  };
}

function readChange(value: unknown): PulledChange {
  const json = requireJsonObject(value, 'change');
  return {
    scope: SyncScope.fromWire(json.scope),
    id: requireText(json.id, 'change.id'),
    updatedAt: requireInstant(json.updatedAt, 'change.updatedAt'),
    data: requireJsonObject(json.data, 'change.data'),
  };
}

function readTombstone(value: unknown): PulledTombstone {
  const json = requireJsonObject(value, 'tombstone');
  const id = requireText(json.id, 'tombstone.id');
  requireInstant(json.deletedAt, 'tombstone.deletedAt');
  return { scope: SyncScope.fromWire(json.scope), id };
}
