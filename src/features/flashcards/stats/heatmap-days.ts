import type { Time } from '../../../core/records/time';
import type { HeatmapWeek } from './heatmap';

const day = 86_400_000;

/** The week that holds a date, or null. */
export function weekIndexContaining(weeks: readonly HeatmapWeek[], date: Time): number | null {
  const index = weeks.findIndex(
    ({ weekStart }) => weekStart <= date && date <= weekStart + 6 * day,
  );
  return index < 0 ? null : index;
}

/** The first of its days with the most reviews. */
export function busiestDayOf({ days, weekStart }: HeatmapWeek): Time {
  const most = Math.max(...days.map((cell) => cell?.count ?? 0));
  return days.find((cell) => cell?.count === most)?.date ?? weekStart;
}

/** Before it nobody has missed a day. */
export const firstActiveDay = (weeks: readonly HeatmapWeek[]): Time =>
  weeks.flatMap(({ days }) => days).find((cell) => cell && cell.count > 0)?.date ?? Infinity;

/** The more reviews, the more of the accent. */
export function heatLevelColor(level: number): string {
  if (level <= 0) return 'var(--sunken)';
  const share = ((Math.min(level, 4) - 1) / 3) * 100;
  return `color-mix(in srgb, var(--accent) ${share}%, var(--accentSoft))`;
}
