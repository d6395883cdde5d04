import type { SealTone } from '../../models/design';
import { classes } from './classes';
import { tiltForText } from './tilt';

import styles from './seal.module.css';

type SealSize = 'small' | 'medium' | 'large';

interface SealProps {
  /** One or two Japanese characters. */
  readonly glyph: string;
  readonly size?: SealSize;
  readonly tone?: SealTone;
  readonly filled?: boolean;
  /** What it says when it is read aloud. Without one it is an ornament. */
  readonly caption?: string;
  /** In radians; else its own by its text. */
  readonly tilt?: number;
}

/** The stamp on what is done, mastered or rare. */
export function Seal({
  glyph,
  size = 'small',
  tone = 'vermilion',
  filled = false,
  caption,
  tilt = tiltForText(glyph),
}: SealProps) {
  const isSingle = Array.from(new Intl.Segmenter('ja').segment(glyph)).length <= 1;
  return (
    <span
      lang="ja"
      {...(caption ? { role: 'img', 'aria-label': caption } : { 'aria-hidden': true })}
      className={classes(
        styles.seal,
        styles[size],
        styles[tone],
        filled && styles.filled,
        !isSingle && styles.two,
      )}
      style={{ rotate: `${tilt}rad` }}
    >
      {glyph}
    </span>
  );
}

/** Comes down like a stamp when it is first shown. */
export const AnimatedSeal = (props: Omit<SealProps, 'filled' | 'tilt'>) => (
  <span className={styles.stamped}>
    <Seal {...props} />
  </span>
);
