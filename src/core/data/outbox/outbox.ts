import type { Clock } from '../../platform/clock';
import type { JsonObject } from '../../records/json/values';
import type { Store } from '../database/operations';
import type { OutboxEntry } from '../tables/schema';
import { queuedChange, type ChangeMethod } from './queued-change';

/**
 * The one way for what the server must learn, with or without a connection. A feature queues a change
 * and goes on as if the server had it:
 *
 *     const outbox = ref.read(outboxProvider);
 *     await outbox.enqueueMutation(newUuid(), 'collection.remove', path, {}, 'DELETE');
 *
 * A request that was tried first and got no answer is queued under the id that it had. Only a change
 * that must be stored together with the device's own data, as a review with its card, is made with
 * `studyChange` and handed to the operation that stores both.
 */
export class Outbox {
  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
    /** Whose changes they are; empty while that is not known yet. */
    private readonly userId: () => string,
    private readonly changed: () => void,
  ) {}

  /** Done once the change is safe on the device. It reaches the server later, and once. */
  async enqueueMutation(
    clientMutationId: string,
    kind: string,
    path: string,
    body: JsonObject = {},
    method: ChangeMethod = 'POST',
  ): Promise<OutboxEntry> {
    const [userId, createdAt] = [this.userId(), this.clock.now()];
    const change = { userId, clientMutationId, kind, method, path, body, createdAt };
    const entry = await this.store.insertOutboxEntry(queuedChange(change));
    this.changed();
    return entry;
  }
}
