import type { CardSchedule } from '../../../core/data/stores/card-store';
import type { UiLocale } from '../../../core/models/account';
import { ReviewGrade } from '../../../core/models/flashcards';
import type { Duration, Time } from '../../../core/records/time';
import { formatCount } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import { applyReview } from '../scheduler/apply-review';
import type { SchedulerConfig } from '../scheduler/scheduler-config';

/** How long a card stays away, in the one unit that says it best. */
export interface IntervalLabel {
  readonly unit: 'min' | 'hour' | 'day' | 'month' | 'year';
  readonly value: number;
}

export type IntervalPreviews = Readonly<Record<ReviewGrade, IntervalLabel>>;

/** What each grade would do to a card. Long intervals may turn out a little different. */
export function previewIntervals(
  card: CardSchedule,
  config: SchedulerConfig,
  now: Time,
): IntervalPreviews {
  const previews = ReviewGrade.members.map((grade) => {
    const { due } = applyReview(card, config, grade, now).schedule;
    return [grade, intervalLabelFor(Math.max(due - now, 0))] as const;
  });
  return Object.fromEntries(previews) as IntervalPreviews;
}

export function intervalLabelFor(wait: Duration): IntervalLabel {
  const minutes = wait / 60_000;
  const days = minutes / 1440;
  const months = days / 30.44;
  if (minutes < 60) return whole('min', minutes);
  if (days < 1) return whole('hour', minutes / 60);
  if (days < 31) return whole('day', days);
  if (months < 12) return whole('month', months);
  return { unit: 'year', value: Math.max(Math.round((days / 365.25) * 10) / 10, 1) };
}

const whole = (unit: IntervalLabel['unit'], value: number): IntervalLabel => ({
  unit,
  value: Math.max(Math.round(value), 1),
});

const units: Readonly<Record<IntervalLabel['unit'], Both>> = {
  min: both('min', 'mnt'),
  hour: both('h', 'jam'),
  day: both('d', 'hari'),
  month: both('mo', 'bln'),
  year: both('y', 'thn'),
};

export const intervalLabelText = ({ unit, value }: IntervalLabel, locale: UiLocale): string =>
  `${formatCount(value, locale)} ${units[unit][locale]}`;
