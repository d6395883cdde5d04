import type { ReactNode } from 'react';

import { classes } from './classes';

import styles from './speech-bubble.module.css';

/** What somebody says, beside the one who says it. */
export const SpeechBubble = ({
  who,
  tone = 'base',
  children,
}: {
  /** The mascot or the portrait at the left. */
  who: ReactNode;
  /** `spark` for good news. */
  tone?: 'base' | 'spark';
  children: ReactNode;
}) => (
  <div className={classes(styles.speech, styles[tone])}>
    {who}
    <div className={styles.bubble}>{children}</div>
  </div>
);
