import { useEffect, useState } from 'react';

import { clockProvider } from '../../../core/platform/clock';
import { onResume } from '../../../core/platform/lifecycle';
import { useWatch } from '../../../core/state/react';
import { greetingAt, type TimeOfDayGreeting } from './time-of-day';

const recheck = 300_000;

/** Changes when another time of day has begun. */
export function useGreeting(): TimeOfDayGreeting {
  const clock = useWatch(clockProvider);
  const [hour, setHour] = useState(() => new Date(clock.now()).getHours());
  useEffect(() => {
    const look = () => setHour(new Date(clock.now()).getHours());
    const wait = () =>
      clock.after(recheck, () => {
        look();
        stop = wait();
      });
    let stop = wait();
    const stopListening = onResume(look); // a phone that sleeps through the night runs no timers
    return () => {
      stop();
      stopListening();
    };
  }, [clock]);
  return greetingAt(hour);
}
