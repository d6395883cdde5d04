import { useId, type CSSProperties } from 'react';

import {
  glyphScale,
  glyphTransform,
  type GridPoint,
  type StrokeData,
} from '../design/painters/glyph';
import { extended } from '../design/painters/stroke-order';
import { useStrokes } from './use-strokes';

import styles from './written-character.module.css';

/**
 * One character in the square of a school notebook. It is written once before the learner's eyes; until
 * its strokes are there, and where nobody knows them, it is printed.
 */
export function WrittenCharacter({
  character,
  still = false,
  side,
}: {
  character: string;
  /** It stands there at once, as one among many. */
  still?: boolean;
  /** Of the square, in pixels at the device's normal text size. Else it is as wide as its place. */
  side?: number;
}) {
  const strokes = useStrokes(character);
  return (
    <span
      lang="ja"
      className={styles.square}
      style={{ width: side && `min(100%, ${side / 16}rem)` }}
    >
      <span className="visually-hidden">{character}</span>
      <svg viewBox="0 0 100 100" width="100%" height="100%" aria-hidden="true">
        {strokes?.outlines.length ? (
          <g transform={transform}>
            <path d={strokes.outlines.join('')} className={still ? styles.ink : styles.ghost} />
            {!still && <Writing key={character} strokes={strokes} />}
          </g>
        ) : (
          <text x="50" y="76">
            {character}
          </text>
        )}
      </svg>
    </span>
  );
}

const transform = glyphTransform(glyphScale(100, 0.07));

/** A wide brush follows the middle of each stroke and colours it as far as it has come. */
function Writing({ strokes: { outlines, medians } }: { strokes: StrokeData }) {
  const id = useId();
  return outlines.map((outline, stroke) => (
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
  ));
}

const lineThrough = (line: readonly GridPoint[]): string => `M${extended(line).join('L')}`;
