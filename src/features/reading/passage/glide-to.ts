import { useEffect, useRef } from 'react';

import { valueOnCurve } from '../../../core/design/motion/curves';
import { travelMotion, useMotion } from '../../../core/design/motion/motion';
import { play } from '../../../core/design/motion/play';

/** Scrolls the page until an element stands near its top; at once for those who want no motion. */
export function useGlideTo(): (element: HTMLElement | null) => void {
  const { duration, curve } = useMotion(travelMotion);
  const stop = useRef(() => {});
  useEffect(() => () => stop.current(), []);
  return (element) => {
    const page = element?.closest('main');
    if (!element || !page) return;
    const from = page.scrollTop;
    const distance = element.getBoundingClientRect().top - page.getBoundingClientRect().top;
    const by = distance - page.clientHeight / 10;
    const draw = (share: number) => (page.scrollTop = from + by * valueOnCurve(curve, share));
    stop.current();
    if (duration > 0) stop.current = play({ duration, draw });
    else draw(1);
  };
}
