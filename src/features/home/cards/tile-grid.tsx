import type { ReactNode } from 'react';

import styles from './tile-grid.module.css';

/** Two tiles side by side, or four where there is room. */
export const HomeTileGrid = ({ children }: { children: ReactNode }) => (
  <div className={styles.frame}>
    <div className={styles.tiles}>{children}</div>
  </div>
);
