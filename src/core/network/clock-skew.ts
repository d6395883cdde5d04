import { timeText, type Duration, type Time } from '../records/time';
import { parseHttpDate } from './retry-after';

/** What a run of the application has learned of the server's clock, for the next one. */
interface ServerClock {
  readonly offset: Duration;
  /** What it showed at last. */
  readonly time: Time;
}

const minute: Duration = 60_000;

/** How far the device's clock is from the server's. */
export class ClockSkew {
  offset: Duration = 0;
  sampledAt: Time | null = null;
  /** Told when the offset has changed by more than the way of a reply takes, and once an hour. */
  onLearned = (_clock: ServerClock): void => {};
  private told: ServerClock = { offset: 0, time: 0 };

  /**
   * Goes on with what the run before knew, until a reply tells more. The device's clock may have been
   * set meanwhile, or have lost its battery; but it is never earlier than it was.
   */
  resume(before: ServerClock, now: Time): void {
    const isPossible = (offset: Duration) => now + offset >= before.time;
    this.offset = [before.offset, 0].find(isPossible) ?? before.time - now;
    this.told = before;
  }

  /** The device's clock may also be set back while the application runs, and no reply come for long. */
  keepUp(now: Time): void {
    // Replies differ by seconds.
    if (now + this.offset < this.told.time - minute) this.resume(this.told, now);
  }

  /** Takes the server's time from a reply, unless it was too long on its way to tell anything. */
  applyClockSample(date: string | null, sentAt: Time, receivedAt: Time): void {
    const serverTime = parseHttpDate(date);
    const roundTrip = receivedAt - sentAt;
    if (serverTime === null || roundTrip < 0 || roundTrip > 30_000) return;
    const offset = serverTime - (sentAt + roundTrip / 2);
    this.offset = Math.abs(offset) <= 1000 ? 0 : offset;
    this.sampledAt = receivedAt;
    this.tell({ offset: this.offset, time: receivedAt + this.offset });
  }

  private tell(clock: ServerClock): void {
    const { offset, time } = this.told;
    const isNews =
      Math.abs(clock.offset - offset) > minute || Math.abs(clock.time - time) > 60 * minute;
    if (!isNews) return;
    this.told = clock;
    this.onLearned(clock);
  }

  toString(): string {
    if (this.sampledAt === null) return 'ClockSkew(unmeasured)';
    const seconds = Math.trunc(this.offset / 1000);
    return `ClockSkew(${seconds}s, sampled ${timeText(this.sampledAt)})`;
  }
}
