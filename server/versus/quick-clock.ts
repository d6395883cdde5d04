import type { Clock } from '../../src/core/platform/clock';

/** Time that passes at once, for tests. */
export class QuickClock implements Clock {
  private time = 0;
  private alarms: { readonly at: number; readonly run: () => void }[] = [];

  now = () => this.time;

  after(delay: number, run: () => void) {
    const alarm = { at: this.time + delay, run };
    this.alarms.push(alarm);
    return () => void (this.alarms = this.alarms.filter((one) => one !== alarm));
  }

  runUntil(isDone: () => boolean): void {
    while (!isDone() && this.alarms.length > 0) {
      const next = this.alarms.reduce((a, b) => (b.at < a.at ? b : a));
      this.alarms = this.alarms.filter((one) => one !== next);
      this.time = next.at;
      next.run();
    }
  }
}
