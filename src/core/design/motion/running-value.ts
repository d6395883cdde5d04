import { useEffectEvent, useLayoutEffect, useRef } from 'react';

import { valueOnCurve } from './curves';
import { celebrateMotion, useMotion } from './motion';
import { play } from './play';

/**
 * Follows a value: there at once the first time, unless it starts elsewhere; later running from what is on
 * screen, a little too far and back. Each picture is drawn without React, which would take too long on a cheap phone.
 */
export function useRunningValue(value: number, draw: (shown: number) => void, start = value): void {
  const { duration, curve } = useMotion(celebrateMotion);
  const shown = useRef(start);
  const show = useEffectEvent((next: number) => {
    shown.current = next;
    draw(next);
  });
  // What is drawn beside the value may have changed, too.
  useLayoutEffect(() => show(duration === 0 ? value : shown.current));
  useLayoutEffect(() => {
    const from = shown.current;
    if (from === value) return undefined;
    return play({
      duration,
      draw: (progress) =>
        show(progress < 1 ? from + (value - from) * valueOnCurve(curve, progress) : value),
    });
  }, [value, duration, curve]);
}
