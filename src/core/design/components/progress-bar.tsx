import { classes } from './classes';

import styles from './progress-bar.module.css';

/** How much is done, as a share from 0 to 1. The figure stands beside it, never in it. */
export function ProgressBar({
  value,
  label,
  size = 'card',
  tone = 'accent',
}: {
  value: number;
  label: string;
  size?: 'card' | 'tile' | 'session';
  tone?: 'accent' | 'spark';
}) {
  const share = value > 0 ? Math.min(value, 1) : 0; // also where nothing was to be done: 0 / 0
  return (
    <span className={classes(styles.track, styles[size], styles[tone])}>
      <progress className="visually-hidden" aria-label={label} value={share} />
      <span style={{ translate: `${(share - 1) * 100}%` }} />
    </span>
  );
}
