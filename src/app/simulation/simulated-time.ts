import { vi } from 'vitest';

import type { Clock } from '../../core/platform/clock';
import type { Duration, Time } from '../../core/records/time';

interface Alarm {
  readonly at: Time;
  readonly run: () => void;
}

/** The one time of a simulated world. The devices' clocks may be wrong about it. */
export class SimulatedTime {
  now: Time = Date.UTC(2026, 0, 15, 8);
  private alarms: Alarm[] = [];
  /** How much goes on that takes time of the real world. */
  private outside = 0;

  after(delay: Duration, run: () => void): () => void {
    const alarm = { at: this.now + Math.max(0, delay), run };
    this.alarms.push(alarm);
    return () => void (this.alarms = this.alarms.filter((one) => one !== alarm));
  }

  wait = (delay: Duration): Promise<void> =>
    new Promise((resolve) => void this.after(delay, resolve));

  /** The server reads files and the like. Nobody here grows older meanwhile. */
  async standStillFor<T>(work: T | Promise<T>): Promise<T> {
    this.outside++;
    try {
      return await work;
    } finally {
      this.outside--;
    }
  }

  async pass(time: Duration): Promise<void> {
    const end = this.now + time;
    await this.settled();
    for (let next = this.takeDue(end); next; next = this.takeDue(end)) {
      this.set(Math.max(this.now, next.at));
      next.run();
      await this.settled();
    }
    this.set(end);
  }

  /** Lets every promise that is ready run on. */
  private async settled(): Promise<void> {
    do await new Promise<void>((done) => setImmediate(done));
    while (this.outside > 0);
  }

  /** The server reads the system's own clock, and pages that are left go by its timers. */
  private set(now: Time): void {
    if (now > this.now) vi.advanceTimersByTime(now - this.now);
    this.now = now;
    vi.setSystemTime(now);
  }

  private takeDue(end: Time): Alarm | undefined {
    let first: Alarm | undefined;
    for (const alarm of this.alarms) if (!first || alarm.at < first.at) first = alarm;
    if (!first || first.at > end) return undefined;
    this.alarms = this.alarms.filter((one) => one !== first);
    return first;
  }
}

/** A device's clock: it may be ahead or behind, and be set. */
export class SimulatedClock implements Clock {
  constructor(
    private readonly time: SimulatedTime,
    public offset: Duration,
  ) {}

  now = (): Time => this.time.now + this.offset;
  after = (delay: Duration, run: () => void): (() => void) => this.time.after(delay, run);
}
