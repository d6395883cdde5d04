import { appLog } from '../../platform/log';
import type { TakeTurn } from '../../platform/turns';
import type { JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';
import { newUuid } from '../../records/uuid';
import type { Store } from '../database/operations';
import type { TelemetryEventRow, TelemetryKind } from '../tables/schema';

export interface TelemetryItem {
  readonly kind: TelemetryKind;
  readonly name: string;
  readonly stage: string;
  readonly occurredAt: Time;
  readonly payload: JsonObject;
  /** A second item with the same one is the same item. */
  readonly eventId?: string;
}

export type TelemetryToSend = Pick<
  TelemetryEventRow,
  'eventId' | 'name' | 'stage' | 'kind' | 'payload' | 'occurredAt'
>;

/** True when the items are of no more use: taken, or refused for good. */
type Upload = (items: readonly TelemetryToSend[]) => Promise<boolean>;

const batchSize = 50;

/** What the application tells about itself, kept until there is a good moment. It never throws. */
export class TelemetryQueue {
  private lastOccurredAt: Time | null = null;
  private isDraining = false;
  /** The newest of this page, for when it ends: the store would answer too late. */
  private readonly atHand = new Map<string, TelemetryToSend>();

  constructor(
    private readonly store: Store,
    private readonly upload: Upload,
    private readonly takeTurn: TakeTurn,
  ) {}

  /** False when the item was dropped. */
  async enqueueTelemetry({
    payload,
    eventId = newUuid(),
    ...item
  }: TelemetryItem): Promise<boolean> {
    try {
      const event = { ...item, eventId, payload: JSON.stringify(payload) };
      this.keepAtHand(event);
      const at = await this.store.insertTelemetry(event, this.lastOccurredAt);
      if (at === null) appLog.warning(`telemetry queue full, dropped "${item.name}"`);
      else this.lastOccurredAt = at;
      return at !== null;
    } catch (error) {
      appLog.warning('telemetry enqueue failed', error);
      return false;
    }
  }

  /** Sends what waits, until all is gone or a batch fails. Returns how many were sent. */
  async drainTelemetry(): Promise<number> {
    if (this.isDraining) return 0;
    this.isDraining = true;
    try {
      return await this.takeTurn('telemetry', () => this.drain());
    } catch (error) {
      appLog.warning('telemetry drain failed', error);
      return 0;
    } finally {
      this.isDraining = false;
    }
  }

  /** For a page that ends now. What the store then sends again has the same id. */
  async sendAtHand(): Promise<void> {
    const items = [...this.atHand.values()];
    try {
      if (items.length > 0 && (await this.upload(items))) await this.forget(items);
    } catch (error) {
      appLog.warning('telemetry of an ending page failed', error);
    }
  }

  private keepAtHand(event: TelemetryToSend): void {
    this.atHand.set(event.eventId, event);
    const [oldest] = this.atHand.keys();
    if (this.atHand.size > batchSize && oldest !== undefined) this.atHand.delete(oldest);
  }

  private async forget(items: readonly TelemetryToSend[]): Promise<void> {
    const ids = items.map(({ eventId }) => eventId);
    for (const id of ids) this.atHand.delete(id);
    await this.store.deleteTelemetry(ids);
  }

  private async drain(): Promise<number> {
    const { store } = this;
    let sent = 0;
    await store.recoverInFlightTelemetry();
    for (;;) {
      const batch = await store.claimTelemetryBatch(batchSize);
      if (batch.length === 0) break;
      if (!(await this.upload(batch))) {
        await store.releaseTelemetryBatch(batch);
        break;
      }
      await this.forget(batch);
      sent += batch.length;
    }
    if (sent > 0) appLog.info(`telemetry drained ${sent} events`);
    return sent;
  }
}
