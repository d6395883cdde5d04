import type { Clock } from '../../src/core/platform/clock';
import type { Duration } from '../../src/core/records/time';

/** More than fingers can do, also in a race. */
const most = 100;
const within: Duration = 5000;

/** Slows down who sends more than a person would. */
export class Pace {
  private readonly counts = new Map<string, number>();

  constructor(private readonly clock: Clock) {}

  allows(key: string): boolean {
    const count = (this.counts.get(key) ?? 0) + 1;
    if (count === 1) this.clock.after(within, () => this.counts.delete(key));
    this.counts.set(key, count);
    return count <= most;
  }
}
