import { clampOccurredAt } from '../../src/core/data/sync/push-protocol';
import { parseTime, type Time } from '../../src/core/records/time';
import { textOf } from './reply';

/** What waited for a connection counts as of then. Nobody has done anything tomorrow, whatever their clock says. */
export function whenDone(told: unknown): Time {
  const now = Date.now();
  return Math.min(clampOccurredAt(parseTime(textOf(told)) ?? now, now), now);
}
