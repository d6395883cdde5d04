import type { Duration, Time } from '../../records/time';

/** The time that a timed test gives. */
export interface TimeBox {
  readonly startedAt: Time;
  /** With the grace for slow connections. */
  readonly attemptTimeWithGrace: Duration;
}

export const timeLeftOf = ({ startedAt, attemptTimeWithGrace }: TimeBox, now: Time): Duration =>
  Math.max(0, startedAt + attemptTimeWithGrace - now);

export const isCountdownUrgent = (box: TimeBox, now: Time): boolean =>
  timeLeftOf(box, now) <= 60_000;

/** As in 0:59, 12:05 and 1:01:01. */
export function formatCountdown(duration: Duration): string {
  const seconds = Math.floor(Math.max(0, duration) / 1000);
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  const padded = (value: number) => String(value % 60).padStart(2, '0');
  return hours > 0
    ? `${hours}:${padded(minutes)}:${padded(seconds)}`
    : `${minutes}:${padded(seconds)}`;
}
