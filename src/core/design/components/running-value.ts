import { useEffect, useRef, useState } from 'react';

import { valueOnCurve } from '../motion/curves';
import { celebrateMotion, useMotion } from '../motion/motion';

/** Follows a value: there at once the first time, later running from what is on screen, a little too far and back. */
export function useRunningValue(value: number): number {
  const { duration, curve } = useMotion(celebrateMotion);
  const [shown, show] = useState(value);
  const latest = useRef(value);
  useEffect(() => {
    const from = latest.current;
    if (from === value) return;
    const start = performance.now();
    let frame = 0;
    const step = (now: number) => {
      const time = duration === 0 ? 1 : Math.max(0, now - start) / duration;
      latest.current = time >= 1 ? value : from + (value - from) * valueOnCurve(curve, time);
      show(latest.current);
      if (time < 1) frame = requestAnimationFrame(step);
    };
    frame = requestAnimationFrame(step);
    return () => cancelAnimationFrame(frame);
  }, [value, duration, curve]);
  return duration === 0 ? value : shown;
}
