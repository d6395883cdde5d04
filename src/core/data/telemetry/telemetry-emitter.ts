/*
 * Takes product events from the application, strips properties that must not be sent, adds the
 * envelope and the time, and puts them into the telemetry queue. Callers do not wait and learn
 * nothing of the outcome. Crash reports do not come this way: their reporter uses the queue
 * directly.
 */
import type { Clock } from '../../platform/clock';
import { appLog } from '../../platform/log';
import { isPlain } from '../../records/equality';
import type { JsonObject } from '../../records/json/values';
import { textOf } from '../../records/kinds';
import type { ProductEvent } from './product-events';
import type { TelemetryEnvelope } from './telemetry-context';
import type { TelemetryItem, TelemetryQueue } from './telemetry-queue';

/** What could say who somebody is, let them in, or repeat what they wrote. */
const forbiddenPropertyKeys = new Set(
  (
    'token accesstoken refreshtoken idtoken authorization cookie password secret apikey email ' +
    'phone answer answers useranswer input query searchterm text sentence translation transcript ' +
    'note message'
  ).split(' '),
);

export class TelemetryEmitter {
  constructor(
    private readonly queue: TelemetryQueue,
    private readonly envelope: () => TelemetryEnvelope,
    private readonly clock: Clock,
    private readonly isVerbose: boolean,
  ) {}

  /** Returns at once, and never fails. */
  trackEvent(event: ProductEvent): void {
    // Catches what goes wrong while the item is built, such as reading the envelope. Failures of
    // the queue come later, past this block, and the queue logs them itself.
    try {
      void this.queue.enqueueTelemetry(this.itemOf(event));
    } catch (error) {
      appLog.warning('telemetry emit failed', error);
    }
  }

  private itemOf({ name, stage, properties }: ProductEvent): TelemetryItem {
    const sound = sanitizeProperties(properties);
    // Logged after the cleaning, so that forbidden values do not get into the log either.
    if (this.isVerbose) appLog.info(`telemetry ${name} ${textOf(sound)}`);
    const payload = { properties: sound, context: this.envelope() };
    return { kind: 'product', name, stage, occurredAt: this.clock.now(), payload };
  }
}

/**
 * Keys are compared whole, in lower case and without underscores, hyphens or spaces:
 * "Access-Token" becomes "accesstoken" and is dropped, while "emails" is not on the list and
 * stays. Plain objects are cleaned in the same way at every depth. The argument itself is left
 * unchanged.
 */
export function sanitizeProperties(properties: JsonObject): JsonObject {
  const allowed = Object.entries(properties).filter(([key]) => {
    const isForbidden = forbiddenPropertyKeys.has(key.toLowerCase().replace(/[_\-\s]/g, ''));
    if (isForbidden) appLog.warning(`telemetry dropped forbidden property "${key}"`);
    return !isForbidden;
  });
  return Object.fromEntries(
    allowed.map(([key, value]) => [
      key,
      isPlain(value) ? sanitizeProperties(value as JsonObject) : value,
    ]),
  );
}
