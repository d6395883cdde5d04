/*
 * Frames a drawing as a figure and sets its name beneath as the caption.
 */
import type { ReactNode } from 'react';

import styles from './mascots.module.css';

export const Picture = ({ name, children }: { name: string; children: ReactNode }) => (
  <figure className={styles.picture}>
    {children}
    <figcaption>{name}</figcaption>
  </figure>
);
