import { JlptLevel } from '../../models/jlpt-level';
import { Icon, type IconSource } from '../icons/icon';
import { cssColor } from '../theme/color';
import { jlptLevelColor } from '../theme/level-colors';
import { classes } from './classes';

import styles from './badges.module.css';

type LevelBadgeSize = 'small' | 'medium';

/** The level of a word or a text. */
export function LabelChip({ level, size = 'small' }: { level: JlptLevel; size?: LevelBadgeSize }) {
  return (
    <span
      className={classes(styles.level, styles[size])}
      style={{ borderColor: cssColor(jlptLevelColor(level)) }}
    >
      <LevelDot level={level} />
      {JlptLevel.wire[level]}
    </span>
  );
}

export const LevelDot = ({ level }: { level: JlptLevel }) => (
  <span className={styles.dot} style={{ background: cssColor(jlptLevelColor(level)) }} />
);

/** A count or a short fact in colour, such as "18 due". */
export function Pill({
  tone = 'accent',
  icon,
  children,
}: {
  tone?: 'accent' | 'spark' | 'info' | 'ok' | 'warn' | 'danger' | 'muted';
  icon?: IconSource;
  children: string;
}) {
  return (
    <span className={classes(styles.pill, styles[tone])}>
      {icon && <Icon of={icon} size={14} />}
      {children}
    </span>
  );
}
