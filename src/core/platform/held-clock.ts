import { vi } from 'vitest';

import type { Duration, Time } from '../records/time';
import type { Clock } from './clock';

interface Alarm {
  /** By the time that has passed: no timer minds what the clock is set to. */
  readonly at: Duration;
  readonly run: () => void;
}

/** A clock for tests: it stands still until the test moves it. */
export class HeldClock implements Clock {
  private alarms: Alarm[] = [];
  private readonly others = new Set<Promise<unknown>>();
  private passed: Duration = 0;

  constructor(private start: Time = Date.UTC(2026, 0, 15, 8)) {}

  now(): Time {
    return this.start + this.passed;
  }

  after(delay: Duration, run: () => void): () => void {
    const alarm = { at: this.passed + Math.max(0, delay), run };
    this.alarms.push(alarm);
    return () => this.remove(alarm);
  }

  /** Moves on and runs what falls due, in order; promises get their turn after each. */
  async pass(time: Duration): Promise<void> {
    const end = this.passed + time;
    await this.settle();
    for (let next = this.due(end); next; next = this.due(end)) {
      this.passed = Math.max(this.passed, next.at);
      this.remove(next);
      next.run();
      await this.settle();
    }
    this.passed = end;
  }

  /** Sets the device's clock without running anything, as a learner or a time server would. */
  set(time: Time): void {
    this.start = time - this.passed;
  }

  /** Time stands still until this has ended: what others do at their own pace, such as a server. */
  waitFor<T>(work: Promise<T>): Promise<T> {
    this.others.add(work);
    return work.finally(() => this.others.delete(work));
  }

  private due(end: Duration): Alarm | undefined {
    return this.alarms.filter(({ at }) => at <= end).sort((a, b) => a.at - b.at)[0];
  }

  private remove(alarm: Alarm): void {
    this.alarms = this.alarms.filter((one) => one !== alarm);
  }

  /** Lets every promise that is ready run on, code arrive that is being loaded, and React draw. */
  private async settle(): Promise<void> {
    do {
      await Promise.allSettled(this.others);
      await vi.dynamicImportSettled();
    } while (this.others.size > 0 || isBusy());
  }
}

/** React works on in turns of Node's loop, more of them the slower the machine is. A browser has none. */
const isBusy = () =>
  typeof process !== 'undefined' && process.getActiveResourcesInfo?.().includes('Immediate');
