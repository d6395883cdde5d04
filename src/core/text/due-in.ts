import type { Duration } from '../records/time';

const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];

/** How long until then, in its largest unit: 5m, 3h, 6d, 2w. The letters are the same in both languages. */
export function formatDueIn(wait: Duration): string {
  if (wait < hour) return `${Math.max(1, Math.trunc(wait / minute))}m`;
  if (wait < day) return `${Math.trunc(wait / hour)}h`;
  const days = Math.trunc(wait / day);
  return days < 7 ? `${days}d` : `${Math.trunc(days / 7)}w`;
}
