import type { ReactNode } from 'react';

import styles from './ruled-text.module.css';

/** Words on the lines of a notebook: what a person wrote, or the place to write. */
export const RuledText = ({
  lines = 1,
  children,
}: {
  /** As many lines are there at least, so that nothing moves while they fill. */
  lines?: number;
  children?: ReactNode;
}) => (
  <div className={styles.ruled} style={{ minHeight: `${lines * 2}rem` }}>
    {children}
  </div>
);
