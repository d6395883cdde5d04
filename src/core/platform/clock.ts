import type { Duration, Time } from '../records/time';
import { provider } from '../state/provider';

/** The time, and things done later. Passed in everywhere, so that a test can hold the clock. */
export interface Clock {
  now(): Time;
  /** Runs once after the delay, unless the returned function is called before. */
  after(delay: Duration, run: () => void): () => void;
}

export const deviceClock: Clock = {
  now: () => Date.now(),
  after(delay, run) {
    const timer = setTimeout(run, delay);
    return () => clearTimeout(timer);
  },
};

export const clockProvider = provider<Clock>('clockProvider', () => deviceClock);
