import type { ReactNode } from 'react';

import { classes } from './classes';

import styles from './study-sheet.module.css';

interface StudySheetProps {
  /** `ring`: a word card. `pad`: torn off after each question. `exam`: its head stands over a double rule. */
  readonly paper?: 'plain' | 'ring' | 'pad' | 'exam';
  /** The colour of its border. */
  readonly edge?: 'spark' | 'accent' | 'danger' | undefined;
  /** How many more sheets lie below it: 0, 1 or 2 and more. */
  readonly left?: number;
  /** Stands at the upper edge, at the same height on every sheet. */
  readonly head?: ReactNode;
  /** Stands at the lower edge, near the thumb: answers, or a `Verdict`. */
  readonly foot?: ReactNode;
  readonly children: ReactNode;
}

/** The sheet of paper with what is to be learned. It fills the height of a flex column. */
export function StudySheet({
  paper = 'plain',
  edge,
  left = 0,
  head,
  foot,
  children,
}: StudySheetProps) {
  return (
    <div className={classes(left > 0 && styles.pile, left === 1 && styles.last, styles.place)}>
      <article className={classes(styles.sheet, styles[paper], edge && styles[edge])}>
        <div className={styles.scroll}>
          <div className={styles.content}>
            {head && <div className={styles.head}>{head}</div>}
            <div className={styles.middle}>{children}</div>
            {foot && <div>{foot}</div>}
          </div>
        </div>
      </article>
    </div>
  );
}
