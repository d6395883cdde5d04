import { useEffect, useState } from 'react';

import { clockProvider } from '../../platform/clock';
import type { Duration } from '../../records/time';
import { useWatch } from '../../state/react';

/** Counts whole seconds down to zero, and anew when it is given another duration. */
export function useSecondsLeft(duration: Duration): number {
  const clock = useWatch(clockProvider);
  const [start, restart] = useState({ duration, seconds: Math.trunc(duration / 1000) });
  if (start.duration !== duration) {
    restart({ duration, seconds: Math.trunc(duration / 1000) });
  }
  const { seconds } = start;
  useEffect(() => {
    if (seconds <= 0) return;
    return clock.after(1000, () => restart({ duration, seconds: seconds - 1 }));
  }, [clock, duration, seconds]);
  return Math.max(0, seconds);
}
