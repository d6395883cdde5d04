import { longestWay } from '../../src/core/data/sync/push-protocol';
import { parseTime, type Duration, type Time } from '../../src/core/records/time';
import { textOf, type Json } from './reply';

/** So long anybody may be without a connection: no streak reaches back further by what arrives late. */
export const longestAway: Duration = 60 * 86_400_000;

/** What waited for a connection counts as of then. Nobody has done anything tomorrow, whatever their clock says. */
export function whenDone(told: unknown, longest = longestWay): Time {
  const now = Date.now();
  return Math.min(Math.max(parseTime(textOf(told)) ?? now, now - longest), now);
}

/** The same for lessons, texts and writing: as cards, they can be all that somebody studies for weeks. */
export const whenStudied = ({ doneAt, occurredAt }: Json): Time =>
  whenDone(doneAt ?? occurredAt, longestAway);
