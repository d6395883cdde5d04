import type { Time } from '../../../core/records/time';

// Days of the device's own calendar, each held as its midnight. A day may have 23 or 25 hours.

export const dayOf = (time: Time): Time => new Date(time).setHours(0, 0, 0, 0);

export function addDays(day: Time, count: number): Time {
  const date = new Date(day);
  return date.setDate(date.getDate() + count);
}

export const monthOf = (day: Time): Time => new Date(day).setDate(1);

/** The same month for a count of 0. */
export function addMonths(month: Time, count: number): Time {
  const date = new Date(month);
  return date.setMonth(date.getMonth() + count);
}

export function daysOf(month: Time): readonly Time[] {
  const next = addMonths(month, 1);
  const days: Time[] = [];
  for (let day = month; day < next; day = addDays(day, 1)) days.push(day);
  return days;
}

/** From Monday, which is 0. */
export const weekdayOf = (day: Time): number => (new Date(day).getDay() + 6) % 7;

/** A task is due when its day ends, wherever its students are. */
export const endOf = (day: Time): Time => new Date(day).setHours(23, 59, 0, 0);
