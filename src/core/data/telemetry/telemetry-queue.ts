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

/** True when the rows are of no more use: taken, or refused for good. */
export type Upload = (rows: readonly TelemetryEventRow[]) => Promise<boolean>;

const batchSize = 50;

/** What the application tells about itself, kept until there is a good moment. It never throws. */
export class TelemetryQueue {
  private lastOccurredAt: Time | null = null;
  private isDraining = false;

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
      await store.deleteTelemetry(batch.map(({ id }) => id));
      sent += batch.length;
    }
    if (sent > 0) appLog.info(`telemetry drained ${sent} events`);
    return sent;
  }
}
