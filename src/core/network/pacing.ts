import type { Duration, Time } from '../records/time';

/** The time that a request of weight 1 takes up. */
const interval: Duration = 250;
const defaultLimit = 120;

/** Spreads bursts out, so that the server does not have to refuse them. */
export class PacingState {
  private limit = defaultLimit;
  /** The end of the time that earlier requests take up. */
  private lastSlot: Time = 0;

  /** How long a request has to wait. A long wait is none: then the server decides. */
  pacingDelay(weight: number, now: Time): Duration {
    if (weight === 0) return 0;
    this.lastSlot = Math.max(this.lastSlot, now) + interval * weight;
    const wait = this.lastSlot - interval * this.limit * 0.8 - now;
    return wait > 0 && wait <= 2000 ? wait : 0;
  }

  learn(limit: number | null): void {
    if (limit !== null && limit > 0) this.limit = limit;
  }

  extendPacingWindow(wait: Duration | null, now: Time): void {
    if (wait !== null) this.lastSlot = Math.max(this.lastSlot, now + wait);
  }

  resetPacing(): void {
    this.lastSlot = 0;
    this.limit = defaultLimit;
  }
}
