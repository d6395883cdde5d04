import { useLayoutEffect, useRef, type RefObject } from 'react';

import { deviceClock } from '../platform/clock';

/** So long a second press may come after the first (ms). */
const quickPress = 400;

/** Two quick presses are one: the second was not meant for what has just come under the finger. */
export function useLatePress(shown: unknown): RefObject<HTMLDivElement | null> {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const style = box.current?.style;
    if (!style) return undefined;
    style.pointerEvents = 'none';
    return deviceClock.after(quickPress, () => (style.pointerEvents = ''));
  }, [shown]);
  return box;
}
