import { parseTime, type Duration, type Time } from '../../src/core/records/time';
import { textOf } from './reply';

/** So much later may arrive what was done in time, and had to wait for a connection. */
export const longestWay: Duration = 24 * 60 * 60_000;

/** Nobody has done anything tomorrow, whatever the clock of their device says. */
export function whenDone(told: unknown): Time {
  const now = Date.now();
  return Math.min(parseTime(textOf(told)) ?? now, now);
}
