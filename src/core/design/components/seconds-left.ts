import { useState } from 'react';

import { clockProvider } from '../../platform/clock';
import { usePassingTime } from '../../platform/passing-time';
import type { Duration } from '../../records/time';
import { useWatch } from '../../state/react';

/** Counts whole seconds down to zero, and anew when it is given another duration. */
export function useSecondsLeft(duration: Duration): number {
  const clock = useWatch(clockProvider);
  const [wait, begin] = useState({ duration, start: clock.now() });
  if (wait.duration !== duration) begin({ duration, start: clock.now() });
  const seconds = Math.max(0, Math.trunc(wait.duration / 1000));
  const now = usePassingTime(() => clock.now(), wait.start + seconds * 1000);
  const passed = Math.floor((now - wait.start) / 1000);
  return seconds - Math.min(Math.max(passed, 0), seconds);
}
