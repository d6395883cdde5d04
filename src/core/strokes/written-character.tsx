import { useId, type CSSProperties } from 'react';

import { classes } from '../design/components/classes';
import { glyphOrigin, glyphScale, type GridPoint, type StrokeData } from '../design/painters/glyph';
import { extended } from '../design/painters/stroke-order';
import { useStrokes } from './use-strokes';

import styles from './written-character.module.css';

/**
 * One character in the square of a school notebook. It is written once before the learner's eyes; until
 * its strokes are there, and where nobody knows them, it is printed.
 */
export function WrittenCharacter({
  character,
  side,
}: {
  character: string;
  /** Of the square, in pixels at the device's normal text size. Else it is as wide as its place. */
  side?: number;
}) {
  const strokes = useStrokes(character);
  const isWritten = strokes !== null && strokes.outlines.length > 0;
  return (
    <span
      lang="ja"
      className={styles.square}
      style={{ width: side && `min(100%, ${side / 16}rem)` }}
    >
      <span className={classes(styles.print, isWritten && styles.replaced)}>{character}</span>
      {isWritten && <Writing key={character} strokes={strokes} />}
    </span>
  );
}

const box = glyphScale(100, 0.07);
const transform = `translate(${glyphOrigin(box)}) scale(${box.unit} ${-box.unit})`;

/** A wide brush follows the middle of each stroke and colours it as far as it has come. */
function Writing({ strokes: { outlines, medians } }: { strokes: StrokeData }) {
  const id = useId();
  return (
    <svg viewBox="0 0 100 100" aria-hidden="true" className={styles.strokes}>
      <g transform={transform}>
        <path d={outlines.join('')} className={styles.ghost} />
        {outlines.map((outline, stroke) => (
          <g key={stroke} clipPath={`url(#${id}${stroke})`}>
            <clipPath id={`${id}${stroke}`}>
              <path d={outline} />
            </clipPath>
            <path
              d={lineThrough(medians[stroke] ?? [])}
              pathLength={1}
              className={styles.brush}
              style={{ '--stroke': stroke } as CSSProperties}
            />
          </g>
        ))}
      </g>
    </svg>
  );
}

const lineThrough = (line: readonly GridPoint[]): string => `M${extended(line).join('L')}`;
