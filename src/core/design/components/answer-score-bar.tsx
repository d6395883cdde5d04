import { cancelIcon, checkCircleFillIcon, targetIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';
import { classes } from './classes';

import styles from './score.module.css';

/** Whether a scored answer was chosen from options or typed. */
type CreditFamily = 'chosen' | 'typed';

/** How much an answer earned. The mark shows from where a chosen answer counts as right. */
export function AnswerScoreBar({
  fraction,
  full,
  family,
  label,
}: {
  /** From 0 to 1. */
  fraction: number;
  full: boolean;
  family: CreditFamily;
  label?: string;
}) {
  const share = Math.min(Math.max(fraction, 0), 1);
  const [icon, look] = full
    ? [checkCircleFillIcon, styles.ok]
    : share > 0
      ? [targetIcon, styles.warn]
      : [cancelIcon, styles.danger];
  return (
    <div className={classes(styles.score, look)}>
      <Icon of={icon} size={18} />
      <span className={styles.area}>
        <span className={styles.bar}>
          <span style={{ translate: `${(share - 1) * 100}%` }} />
        </span>
        {family === 'chosen' && !full && <span className={styles.mark} />}
      </span>
      {label && <span className={styles.scoreLabel}>{label}</span>}
    </div>
  );
}
