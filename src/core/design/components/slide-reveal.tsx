import type { ReactNode } from 'react';

import styles from './slide-reveal.module.css';

/** What appears inside slides out from under what is above it. Announced when it comes, unless `quiet`. */
export const SlideReveal = ({
  quiet = false,
  children,
}: {
  quiet?: boolean;
  children: ReactNode;
}) => (
  <div className={styles.reveal} aria-live={quiet ? 'off' : 'polite'}>
    {children}
  </div>
);
