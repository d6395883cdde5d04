import type { ScoreBand } from '../../models/design';

/** Rounded half up; null where there was nothing to score. */
export const percentOfScoreTotal = (count: number, score: number): number | null =>
  count > 0 ? Math.floor((score * 100) / count + 0.5) : null;

export function scoreBandFor(percent: number): ScoreBand {
  if (percent >= 90) return 'excellent';
  if (percent >= 70) return 'good';
  return percent >= 50 ? 'fair' : 'poor';
}

/** Of a share from 0 to 1, and 0 where there is none. */
export const percentFromFraction = (fraction: number): number =>
  Number.isFinite(fraction) ? Math.round(Math.min(Math.max(fraction, 0), 1) * 100) : 0;
