import { useEffect, useRef, useState } from 'react';

import { valueOnCurve } from './curves';
import { celebrateMotion, useMotion } from './motion';
import { play } from './play';

/** Follows a value: there at once the first time, later running from what is on screen, a little too far and back. */
export function useRunningValue(value: number): number {
  const { duration, curve } = useMotion(celebrateMotion);
  const [shown, show] = useState(value);
  const latest = useRef(value);
  useEffect(() => {
    const from = latest.current;
    if (from === value) return undefined;
    const draw = (progress: number) => {
      latest.current = progress < 1 ? from + (value - from) * valueOnCurve(curve, progress) : value;
      show(latest.current);
    };
    return play({ duration, draw });
  }, [value, duration, curve]);
  return duration === 0 ? value : shown;
}
