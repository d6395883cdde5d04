import type { ReactNode } from 'react';

import { useWatch } from '../../../core/state/react';
import { homeControllerProvider } from '../data/home-controller';

import styles from './counted.module.css';

/** What changes with each day of study. In flight mode its place stays blank until this device has counted. */
export function Counted({ children }: { children: ReactNode }) {
  const isCounting = useWatch(homeControllerProvider, (home) => home.isCounting);
  return isCounting ? (
    <span className={styles.blank} aria-hidden="true">
      {children}
    </span>
  ) : (
    children
  );
}
