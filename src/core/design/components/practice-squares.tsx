import type { CSSProperties } from 'react';

import {
  japaneseSemanticsFor,
  rubySegmentsFor,
  shouldShowFurigana,
  spokenLabel,
} from '../../text/ruby';
import { classes } from './classes';
import { useFuriganaPreference } from './furigana';

import styles from './practice-squares.module.css';

const context = { slot: 'isolated', level: 'n5' } as const;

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
  const showsReadings = shouldShowFurigana(context, useFuriganaPreference());
  const squares = { '--count': Array.from(text).length, '--size': size, '--side': side };
  return (
    <div lang="ja" className={classes(styles.frame, styles[face])} style={squares as CSSProperties}>
      <span className="visually-hidden">
        {spokenLabel(japaneseSemanticsFor(segments, context))}
      </span>
      <div className={styles.squares} aria-hidden="true">
        {segments.map((segment, index) => (
          <span
            key={index}
            data-reading={showsReadings ? (segment.reading ?? undefined) : undefined}
          >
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
