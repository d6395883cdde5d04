import type { ReactNode } from 'react';

import { errorIcon, infoIcon, warningIcon } from '../icons/catalogue';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';

import styles from './note.module.css';

interface NoteProps {
  /** `muted` for what is only good to know. */
  readonly tone?: 'info' | 'warn' | 'danger' | 'muted';
  readonly icon?: IconSource;
  readonly title?: string | undefined;
  /** What can be done about it: a plain button. */
  readonly action?: ReactNode;
  readonly children?: ReactNode;
}

const icons = { info: infoIcon, warn: warningIcon, danger: errorIcon, muted: infoIcon };

/** Something to know about what stands below it. */
export const Note = ({ tone = 'info', icon, title, action, children }: NoteProps) => (
  <div className={classes(styles.note, styles[tone])}>
    <Icon of={icon ?? icons[tone]} size={title ? 20 : 16} />
    <div className={styles.text}>
      {title && <p className={styles.title}>{title}</p>}
      {children && <div>{children}</div>}
    </div>
    {action && <div className={styles.action}>{action}</div>}
  </div>
);
