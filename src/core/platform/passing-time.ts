import { useEffect, useEffectEvent, useState } from 'react';

import type { Time } from '../records/time';
import { useWatch } from '../state/react';
import { clockProvider, type Clock } from './clock';
import { onResume } from './lifecycle';

/**
 * The time by the given clock, anew each second until that end. A phone that sleeps runs no timers:
 * when the application comes back, it is right at once.
 */
export function usePassingTime(now: () => Time, end: Time = Infinity): Time {
  const clock = useWatch(clockProvider);
  const [time, pass] = useState(now);
  const tick = useEffectEvent(() => pass(now()));
  const isOver = time >= end;
  useEffect(() => (isOver ? undefined : eachSecond(clock, () => tick())), [clock, end, isOver]);
  return time;
}

/** Late ticks do not add up: none is left out. */
function eachSecond(clock: Clock, run: () => void): () => void {
  const start = clock.now();
  const wait = () =>
    clock.after(1000 - ((clock.now() - start) % 1000), () => {
      stop = wait();
      run();
    });
  let stop = wait();
  const release = onResume(run);
  return () => {
    stop();
    release();
  };
}
