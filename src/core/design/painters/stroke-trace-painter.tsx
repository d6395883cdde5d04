import { glyphScale, glyphTransform, type StrokeData } from './glyph';

const transform = glyphTransform(glyphScale(100, 0.06));

/** A character as far as it is written, with the next stroke in another colour. */
export const StrokeTracePainter = ({
  strokes: { outlines },
  count,
  doneColor,
  nextColor,
}: {
  strokes: StrokeData;
  /** How many strokes are written. */
  count: number;
  doneColor: string;
  nextColor: string;
}) => (
  <svg viewBox="0 0 100 100" width="100%" height="100%" aria-hidden="true">
    <g transform={transform}>
      <path d={outlines.slice(0, count).join('')} fill={doneColor} />
      <path d={outlines[count]} fill={nextColor} />
    </g>
  </svg>
);
