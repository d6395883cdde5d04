import type { ReactNode } from 'react';

import { classes } from '../../../core/design/components/classes';
import { useWatch } from '../../../core/state/react';
import { homeControllerProvider } from '../data/home-controller';
import type { HomeFigure } from '../data/home-summary';

import styles from './counted.module.css';

/** What changes with study. In flight mode its place stays blank until this device has counted. */
export function Counted({
  figure,
  instead,
  children,
}: {
  figure: HomeFigure;
  /** Stands there when only the server can tell. */
  instead?: ReactNode;
  children: ReactNode;
}) {
  const isCounting = useWatch(homeControllerProvider, (home) => home.counting.includes(figure));
  const isUnknown = useWatch(homeControllerProvider, (home) => home.unknown.includes(figure));
  if (!isCounting && !isUnknown) return children;
  return (
    <span className={classes(styles.counted, isCounting && styles.blank)}>
      <span className={styles.room} aria-hidden="true">
        {children}
      </span>
      {!isCounting && <span className={styles.instead}>{instead}</span>}
    </span>
  );
}
