import { int, list, optional, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { Time } from '../../../core/records/time';
import type { HeatmapDay } from './review-statistics';

const day = 86_400_000;
const weekCount = 13;

export class HeatmapCell extends record('HeatmapCell', {
  date: time,
  count: int,
  /** From 0, without a review, to 4, as busy as the busiest day. */
  level: int,
}) {}

export class HeatmapWeek extends record('HeatmapWeek', {
  /** A Monday. */
  weekStart: time,
  /** Seven; those after today are absent. */
  days: list(optional(HeatmapCell)),
}) {
  get total(): number {
    return this.days.reduce((sum, cell) => sum + (cell?.count ?? 0), 0);
  }
}

export class HeatmapSummary extends record('HeatmapSummary', {
  /** The oldest first. */
  weeks: list(HeatmapWeek),
  totalReviews: int,
  activeDays: int,
}) {
  /** How many days in a row had reviews, up to today. */
  get streak(): number {
    const cells = this.weeks.flatMap(({ days }) => days.filter((cell) => cell !== null));
    return cells.length - 1 - cells.findLastIndex(({ count }) => count === 0);
  }
}

/** Thirteen weeks of reviews, the last of them with today. */
export function buildHeatmapSummary(rows: readonly HeatmapDay[], today: Time): HeatmapSummary {
  const counts = new Map(rows.map(({ date, count }) => [date, count]));
  const daysSinceMonday = (new Date(today).getUTCDay() + 6) % 7;
  const start = today - (daysSinceMonday + 7 * (weekCount - 1)) * day;
  const dates = Array.from({ length: 7 * weekCount }, (_, index) => start + index * day);
  const shown = dates.filter((date) => date <= today).map((date) => counts.get(date) ?? 0);
  const most = Math.max(...shown);
  const cells = dates.map((date) => {
    const count = counts.get(date) ?? 0;
    return date > today ? null : new HeatmapCell({ date, count, level: heatLevel(count, most) });
  });
  return new HeatmapSummary({
    weeks: Array.from({ length: weekCount }, (_, week) => {
      const days = cells.slice(7 * week, 7 * week + 7);
      return new HeatmapWeek({ weekStart: start + 7 * week * day, days });
    }),
    totalReviews: shown.reduce((sum, count) => sum + count, 0),
    activeDays: shown.filter((count) => count > 0).length,
  });
}

const heatLevel = (count: number, most: number): number =>
  count <= 0 || most <= 0 ? 0 : Math.ceil((count / most) * 4);
