import { timeText, type Duration, type Time } from '../records/time';
import { parseHttpDate } from './retry-after';

/** How far the device's clock is from the server's. */
export class ClockSkew {
  offset: Duration = 0;
  /** Told when it has changed by more than the way of a reply takes. */
  onChange = (_offset: Duration): void => {};
  private told: Duration = 0;

  /** What an earlier run has found. */
  begin(offset: Duration): void {
    this.offset = this.told = offset;
  }

  sampledAt: Time | null = null;

  /** Takes the server's time from a reply, unless it was too long on its way to tell anything. */
  applyClockSample(date: string | null, sentAt: Time, receivedAt: Time): void {
    const serverTime = parseHttpDate(date);
    const roundTrip = receivedAt - sentAt;
    if (serverTime === null || roundTrip < 0 || roundTrip > 30_000) return;
    const offset = serverTime - (sentAt + roundTrip / 2);
    this.offset = Math.abs(offset) <= 1000 ? 0 : offset;
    this.sampledAt = receivedAt;
    if (Math.abs(this.offset - this.told) < 60_000) return;
    this.told = this.offset;
    this.onChange(this.offset);
  }

  toString(): string {
    if (this.sampledAt === null) return 'ClockSkew(unmeasured)';
    const seconds = Math.trunc(this.offset / 1000);
    return `ClockSkew(${seconds}s, sampled ${timeText(this.sampledAt)})`;
  }
}
