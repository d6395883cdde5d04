import type { Duration, Time } from '../records/time';

/**
 * A clock that was set back gives no more time: what has passed since has passed. Only a clock that
 * runs on while the phone sleeps can tell the rest.
 */
export function steadyTime(
  now: () => Time,
  stopwatch: () => Duration = () => performance.now(),
): () => Time {
  const start = now() - stopwatch();
  return () => Math.max(now(), start + stopwatch());
}
