import { timeText, type Duration, type Time } from '../records/time';
import { parseHttpDate } from './retry-after';

/** How far the device's clock is from the server's. */
export class ClockSkew {
  offset: Duration = 0;
  sampledAt: Time | null = null;

  /** Takes the server's time from a reply, unless it was too long on its way to tell anything. */
  applyClockSample(date: string | null, sentAt: Time, receivedAt: Time): void {
    const serverTime = parseHttpDate(date);
    const roundTrip = receivedAt - sentAt;
    if (serverTime === null || roundTrip < 0 || roundTrip > 30_000) return;
    const offset = serverTime - (sentAt + roundTrip / 2);
    this.offset = Math.abs(offset) <= 1000 ? 0 : offset;
    this.sampledAt = receivedAt;
  }

  toString(): string {
    if (this.sampledAt === null) return 'ClockSkew(unmeasured)';
    const seconds = Math.trunc(this.offset / 1000);
    return `ClockSkew(${seconds}s, sampled ${timeText(this.sampledAt)})`;
  }
}
