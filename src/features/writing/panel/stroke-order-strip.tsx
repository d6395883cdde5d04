import type { StrokeData } from '../../../core/design/painters/glyph';
import { StrokeTracePainter } from '../../../core/design/painters/stroke-trace-painter';
import { useText } from '../../../core/text/language';

import styles from './panel.module.css';

/** The character stroke by stroke, for the first look at it. */
export function StrokeOrderStrip({ strokes }: { strokes: StrokeData }) {
  const t = useText();
  return (
    <ol className={styles.strip} aria-label={t('Stroke order', 'Urutan goresan')}>
      {strokes.outlines.map((_, index) => (
        <li key={index}>
          <span className={styles.tile}>
            <StrokeTracePainter
              strokes={strokes}
              count={index}
              doneColor="var(--inkMuted)"
              nextColor="var(--infoOnSoft)"
            />
          </span>
          {index + 1}
        </li>
      ))}
    </ol>
  );
}
