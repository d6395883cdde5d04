import type { Duration, Time } from './time';

const day = 86_400_000;

/** The clocks differ a little: asked too early, the server would still tell of the old day. */
export const grace: Duration = 5000;

/** The day in which new cards are counted: the same for every learner, wherever they live. */
export interface DayWindow {
  readonly start: Time;
  readonly end: Time;
}

export function utcDayWindow(time: Time): DayWindow {
  const start = Math.floor(time / day) * day;
  return { start, end: start + day };
}
