import type { CSSProperties } from 'react';

import { useText } from '../../text/language';
import { classes } from './classes';
import { Seal } from './seal';

import styles from './step-squares.module.css';

/** The way through a lesson, a square a step. Finished ones are stamped. */
export function StepSquares({ done, count }: { done: number; count: number }) {
  const t = useText();
  const columns = count <= 8 ? count : Math.ceil(count / 2);
  return (
    <div className={styles.squares} style={{ '--columns': columns } as CSSProperties}>
      <span className="visually-hidden">
        {t(`${done} of ${count} steps done`, `${done} dari ${count} langkah selesai`)}
      </span>
      {Array.from({ length: count }, (_, index) => (
        <span
          key={index}
          aria-hidden="true"
          className={classes(styles.square, index === done && styles.next)}
        >
          {index < done ? <Seal glyph="済" /> : index + 1}
        </span>
      ))}
    </div>
  );
}
