import { useEffect, useRef, type ReactNode } from 'react';

import { deviceClock } from '../../platform/clock';
import { standardMotion, useMotion } from '../motion/motion';
import { scrollBehavior } from '../motion/scroll-behavior';

import styles from './in-sight.module.css';

// What answers a press is seen where it was pressed, however far the page is scrolled.

/** For a short word, such as why it did not work: it keeps to the edge of what can be seen of the page. */
export const StaysInSight = ({ children }: { children: ReactNode }) => (
  <div className={styles.stays}>{children}</div>
);

/**
 * For one element to be looked at now, such as a score: the page goes there, once it has slid out. Who scrolls by
 * then looks at something else.
 */
export function ComesIntoSight({
  news = '',
  children,
}: {
  /** For a place that says one thing after another: what it says now, or null for nothing yet. */
  news?: string | null;
  children: ReactNode;
}) {
  const box = useRef<HTMLDivElement>(null);
  const { duration } = useMotion(standardMotion);
  useEffect(() => {
    if (news === null) return undefined;
    const show = () =>
      box.current?.firstElementChild?.scrollIntoView({
        block: 'nearest',
        behavior: scrollBehavior(),
      });
    const stop = deviceClock.after(duration, show);
    const scrolls = new AbortController();
    const options = { signal: scrolls.signal, passive: true };
    for (const scroll of ['wheel', 'touchmove']) addEventListener(scroll, stop, options);
    return () => {
      stop();
      scrolls.abort();
    };
  }, [duration, news]);
  return (
    <div ref={box} className={styles.comes}>
      {children}
    </div>
  );
}
