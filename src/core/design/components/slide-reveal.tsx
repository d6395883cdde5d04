import { useState, type ReactNode } from 'react';

import { usePrefersReducedMotion } from '../motion/motion';

import styles from './slide-reveal.module.css';

/**
 * What appears inside slides out from under what is above it, and back when it goes. Announced when it
 * comes, unless `quiet`.
 */
export function SlideReveal({ quiet = false, children }: { quiet?: boolean; children: ReactNode }) {
  const isStill = usePrefersReducedMotion();
  const isOpen = !!children;
  /** What was shown last, as long as it is on its way out. */
  const [last, keep] = useState<ReactNode>(null);
  if (isOpen && last !== children) keep(children);
  return (
    <div
      className={styles.reveal}
      data-open={isOpen}
      aria-live={quiet ? 'off' : 'polite'}
      onTransitionEnd={({ target, currentTarget }) => {
        if (!isOpen && target === currentTarget) keep(null);
      }}
    >
      <div className={styles.content} inert={!isOpen}>
        {isOpen ? children : !isStill && last}
      </div>
    </div>
  );
}
