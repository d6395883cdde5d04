import type { ReactNode } from 'react';

import styles from './slide-reveal.module.css';

/** What appears inside slides out from under what is above it. Announced when it comes. */
export const SlideReveal = ({ children }: { children: ReactNode }) => (
  <div className={styles.reveal} aria-live="polite">
    {children}
  </div>
);
