import type { Time } from '../records/time';

export interface Streak {
  readonly current: number;
  readonly longest: number;
  /** Spare days: each makes up for one that was missed, by itself. */
  readonly freezes: number;
}

const day = 86_400_000;
const mostFreezes = 3;
const milestones = new Set([7, 14, 30, 60, 100, 180, 365]);

const none: Streak = { current: 0, longest: 0, freezes: 0 };

/** Lives through the days again, so that what arrives late counts where it belongs. `until` then it was `told`. */
export function streakOf(
  dates: readonly Time[],
  today: Time,
  told = none,
  until: Time = 0,
): Streak {
  let { current, longest, freezes } = told;
  let last = until;
  const missUntil = (date: Time) => {
    const missed = Math.max((date - last) / day - 1, 0);
    if (missed > freezes) current = 0;
    if (current > 0) freezes -= missed;
    last = date;
  };
  for (const date of dates.filter((one) => one > until).sort((a, b) => a - b)) {
    missUntil(date);
    current++;
    longest = Math.max(longest, current);
    if (milestones.has(current)) freezes = Math.min(freezes + 1, mostFreezes);
  }
  missUntil(today); // who comes today finds only the spare days that are left
  return { current, longest, freezes };
}
