import type { CSSProperties } from 'react';

import { japaneseSemanticsFor, loneWord, rubySegmentsFor, spokenLabel } from '../../text/ruby';
import { classes } from './classes';
import { useReadings } from './furigana';

import styles from './practice-squares.module.css';

/** A short word in the squares of a school notebook. They shrink to the width and never wrap. */
export function PracticeSquares({
  text,
  reading = null,
  size,
  side = size * 1.5,
  face = 'teach',
}: {
  text: string;
  reading?: string | null;
  /** Of the characters, in pixels at the device's normal text size. */
  size: number;
  /** Of one square. */
  side?: number;
  /** `print` is read faster, where time runs. */
  face?: 'teach' | 'print';
}) {
  const segments = rubySegmentsFor({ text, reading });
  const { hiding } = useReadings(loneWord);
  const squares = { '--count': Array.from(text).length, '--size': size, '--side': side };
  return (
    <div
      lang="ja"
      className={classes(styles.frame, styles[face], hiding)}
      style={squares as CSSProperties}
    >
      <span className="visually-hidden">
        {spokenLabel(japaneseSemanticsFor(segments, loneWord))}
      </span>
      <div className={styles.squares} aria-hidden="true">
        {segments.map((segment, index) => (
          <span key={index} data-reading={segment.reading ?? undefined}>
            {Array.from(segment.text, (character, place) => (
              <i key={place} className={styles.square}>
                {character}
              </i>
            ))}
          </span>
        ))}
      </div>
    </div>
  );
}
