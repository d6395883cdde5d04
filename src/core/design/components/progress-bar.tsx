import { classes } from './classes';
import { SpokenProgress } from './spoken-progress';

import styles from './progress-bar.module.css';

/** How much is done, as a share from 0 to 1. The figure stands beside it, never in it. */
export function ProgressBar({
  value,
  label,
  size = 'card',
  tone = 'accent',
  color,
}: {
  value: number;
  /** What it is called when it is read aloud. Not needed where its figure is read. */
  label?: string;
  size?: 'card' | 'tile' | 'session';
  tone?: 'accent' | 'spark' | 'ok' | 'muted';
  /** In place of a tone, such as that of a level. */
  color?: string;
}) {
  const share = value > 0 ? Math.min(value, 1) : 0; // also where nothing was to be done: 0 / 0
  const colored = color === undefined ? {} : { background: color };
  return (
    <span className={classes(styles.track, styles[size], styles[tone])}>
      {label && <SpokenProgress label={label} share={share} />}
      {/* The extra pixel: a track of no whole width would show a sliver of what is not done. */}
      <span style={{ translate: `calc(${(share - 1) * 100}% - ${share ? 0 : 1}px)`, ...colored }} />
    </span>
  );
}
