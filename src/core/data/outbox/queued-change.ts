import type { SyncMutationKind } from '../../models/sync';
import type { JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';
import { newUuid } from '../../records/uuid';
import type { NewOutboxEntry } from '../stores/outbox-store';
import { syncPushPath } from '../sync/push-protocol';

/** What a queued request may do on the server. */
export type ChangeMethod = 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** A request that changes something on the server. */
export interface Change {
  /** Begins with its feature (`collection.pause`): while the server fails over one, only those behind it there wait. */
  readonly kind: string;
  readonly path: string;
  readonly body?: JsonObject;
  /** What only this device goes by, as long as the change waits. */
  readonly here?: JsonObject;
  readonly method?: ChangeMethod;
  /** A newer one of the same kind takes its place as long as it waits. */
  readonly isChoice?: boolean;
  /** It may undo another one: its id says when it was made, so that the last one holds. */
  readonly isDated?: boolean;
  /** For one that may be sent a second time; else it gets one. */
  readonly clientMutationId?: string;
}

/** A request of its own. The server knows a repeated one by the id in its body. */
export const queuedChange = (
  { kind, path, body, here, method = 'POST', clientMutationId = newUuid() }: Change,
  userId: string,
  createdAt: Time,
): NewOutboxEntry => ({
  userId,
  clientMutationId,
  kind,
  method,
  path,
  payload: JSON.stringify({ ...body, clientMutationId, here }),
  createdAt,
});

/** A change that goes out together with others, for an operation that stores it with what it is about. */
export const studyChange = (
  userId: string,
  kind: SyncMutationKind,
  payload: JsonObject,
  createdAt: Time,
): NewOutboxEntry => ({
  userId,
  clientMutationId: newUuid(),
  kind,
  method: 'POST',
  path: syncPushPath,
  payload: JSON.stringify(payload),
  createdAt,
});
