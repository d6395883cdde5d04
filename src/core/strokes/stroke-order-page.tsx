import type { StrokeData } from '../design/painters/glyph';
import { StrokeTracePainter } from '../design/painters/stroke-trace-painter';
import { useStrokes } from './use-strokes';
import { WrittenCharacter } from './written-character';

import styles from './stroke-order-page.module.css';

/** A page of an exercise book: each character, how it grows stroke by stroke, and squares to fill. */
export const StrokeOrderPage = ({ characters }: { characters: readonly string[] }) => (
  <ul className={styles.page}>
    {characters.map((character) => (
      <li key={character} className={styles.row}>
        <WrittenCharacter still character={character} />
        <Steps character={character} />
      </li>
    ))}
  </ul>
);

const columns = 5;

function Steps({ character }: { character: string }) {
  const strokes = useStrokes(character);
  const count = strokes?.outlines.length ?? 0;
  const squares = Math.ceil((1 + count) / columns) * columns - 1;
  return Array.from({ length: squares }, (_, step) => (
    <span key={step} aria-hidden="true" className={styles.square}>
      {strokes && step < count && (
        <>
          <Step strokes={strokes} step={step} />
          <small className={styles.number}>{step + 1}</small>
        </>
      )}
    </span>
  ));
}

/** The steps of one character, where it stands large beside them. */
export function StrokeStrip({
  character,
  count,
}: {
  character: string;
  /** So many squares keep the place until the strokes are there. */
  count: number;
}) {
  const strokes = useStrokes(character);
  return (
    <div aria-hidden="true" className={styles.strip}>
      {Array.from({ length: strokes?.outlines.length ?? count }, (_, step) => (
        <span key={step} className={styles.square}>
          {strokes && <Step strokes={strokes} step={step} />}
        </span>
      ))}
    </div>
  );
}

const Step = ({ strokes, step }: { strokes: StrokeData; step: number }) => (
  <StrokeTracePainter
    strokes={strokes}
    count={step}
    doneColor="var(--inkMuted)"
    nextColor="var(--accent)"
  />
);
