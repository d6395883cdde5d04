import { useEffect, useState } from 'react';

import { clockProvider } from '../../../core/platform/clock';
import { useWatch } from '../../../core/state/react';
import { greetingAt, type TimeOfDayGreeting } from './time-of-day';

const recheck = 300_000;

/** Changes when another time of day has begun. */
export function useGreeting(): TimeOfDayGreeting {
  const clock = useWatch(clockProvider);
  const [hour, setHour] = useState(() => new Date(clock.now()).getHours());
  useEffect(() => {
    const wait = () =>
      clock.after(recheck, () => {
        setHour(new Date(clock.now()).getHours());
        stop = wait();
      });
    let stop = wait();
    return () => stop();
  }, [clock]);
  return greetingAt(hour);
}
