import { useRef, type ReactNode } from 'react';

import { classes } from './classes';

import styles from './swipe-row.module.css';

/**
 * A row that is pushed aside with a finger and springs back. It is scrolled, so that the browser itself
 * tells this from scrolling the list. Offer the same to those who have no finger on it.
 */
export function SwipeRow({
  behind,
  tone = 'accent',
  onSwipe,
  children,
}: {
  /** What comes into sight, and says what a swipe does. Without it the row cannot be pushed. */
  behind: ReactNode;
  /** `danger` for what takes the row away: then it fills a list from edge to edge. */
  tone?: 'accent' | 'danger';
  onSwipe: () => void;
  children: ReactNode;
}) {
  const track = useRef<HTMLDivElement>(null);
  const rest = () => {
    const { scrollLeft = 0, scrollWidth = 0, clientWidth = 0 } = track.current ?? {};
    if (scrollLeft === 0 || scrollLeft < (scrollWidth - clientWidth) / 2) return;
    track.current?.scrollTo({ left: 0, behavior: 'smooth' });
    onSwipe();
  };
  return (
    <div ref={track} className={classes(styles.swipe, styles[tone])} onScrollEnd={rest}>
      {children}
      {behind && (
        <div className={styles.behind} aria-hidden="true">
          {behind}
        </div>
      )}
    </div>
  );
}
