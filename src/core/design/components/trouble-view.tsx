import type { ReactNode } from 'react';

import type { ErrorTone } from '../error-copy';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';

import styles from './states.module.css';

/** Stands in the place of a page that cannot be shown: why, and the one thing to do about it. */
export const TroubleView = ({
  icon,
  tone,
  title,
  body,
  isAlert = true,
  children,
}: {
  icon: IconSource;
  tone: ErrorTone;
  title: string;
  body?: string | null | undefined;
  /** False where nothing is wrong. */
  isAlert?: boolean;
  children?: ReactNode;
}) => (
  <div className={styles.error} role={isAlert ? 'alert' : undefined}>
    <span className={classes(styles.tile, styles[tone])}>
      <Icon of={icon} size={32} />
    </span>
    <h2 className={styles.errorTitle}>{title}</h2>
    {body && <p className={styles.text}>{body}</p>}
    {children}
  </div>
);
