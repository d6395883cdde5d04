import type { Clock } from '../../platform/clock';
import type { JsonObject } from '../../records/json/values';
import type { Store } from '../database/operations';
import type { OutboxEntry } from '../tables/schema';

/** Takes in what the server must learn, with or without a connection. */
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
    body: JsonObject,
  ): Promise<OutboxEntry> {
    const entry = await this.store.insertOutboxEntry({
      userId: this.userId(),
      clientMutationId,
      kind,
      method: 'POST',
      path,
      payload: JSON.stringify({ ...body, clientMutationId }),
      createdAt: this.clock.now(),
    });
    this.changed();
    return entry;
  }
}
