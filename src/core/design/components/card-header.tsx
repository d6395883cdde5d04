import type { ReactNode } from 'react';

import { classes } from './classes';

import styles from './card-header.module.css';

/** The title line inside a card. */
export const CardHeader = ({
  title,
  caption,
  trailing,
  tone = 'ink',
}: {
  title: string;
  /** A short Japanese word beside the title. */
  caption?: string;
  trailing?: ReactNode;
  /** `accent` for what the learner is at. */
  tone?: 'ink' | 'accent';
}) => (
  <header className={classes(styles.header, styles[tone])}>
    <h2>
      {title}
      {caption && (
        <span lang="ja" aria-hidden="true">
          {caption}
        </span>
      )}
    </h2>
    {trailing && <div className={styles.trailing}>{trailing}</div>}
  </header>
);
