import type { SyncMutationKind } from '../../models/sync';
import type { JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';
import { newUuid } from '../../records/uuid';
import type { NewOutboxEntry } from '../stores/outbox-store';
import { syncPushPath } from '../sync/push-protocol';

/** What a queued request may do on the server. */
export type ChangeMethod = 'POST' | 'PATCH' | 'DELETE';

interface QueuedChange extends Pick<NewOutboxEntry, 'userId' | 'clientMutationId' | 'kind'> {
  readonly path: string;
  readonly body: JsonObject;
  readonly method: ChangeMethod;
  readonly createdAt: Time;
}

/** A request of its own. The server knows a repeated one by the id in its body. */
export const queuedChange = ({ body, ...change }: QueuedChange): NewOutboxEntry => ({
  ...change,
  payload: JSON.stringify({ ...body, clientMutationId: change.clientMutationId }),
});

/** A change that goes out together with others, for an operation that stores it with what it is about. */
export const studyChange = (
  userId: string,
  kind: SyncMutationKind,
  payload: JsonObject,
  createdAt: Time,
  clientMutationId = newUuid(),
): NewOutboxEntry => ({
  userId,
  clientMutationId,
  kind,
  method: 'POST',
  path: syncPushPath,
  payload: JSON.stringify(payload),
  createdAt,
});
