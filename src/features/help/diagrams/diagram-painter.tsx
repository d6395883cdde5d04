import type { HelpDiagram } from './diagram';
import { DiagramLabel } from './diagram-label';
import { DiagramShapeView } from './diagram-shape';

import styles from './diagram.module.css';

/** Draws a diagram over the whole width, in the colours of the page. */
export const DiagramPainter = ({
  diagram: { height, primitives },
  say,
}: {
  diagram: HelpDiagram;
  /** What a label says in the learner's language. */
  say: (key: string) => string;
}) => (
  <div className={styles.drawing}>
    <svg viewBox={`0 0 320 ${height}`} role="img" aria-label={say('title')}>
      {primitives.map(
        (one, index) => one.kind !== 'text' && <DiagramShapeView key={index} of={one} />,
      )}
    </svg>
    {primitives.map(
      (one, index) =>
        one.kind === 'text' && <DiagramLabel key={index} of={one} height={height} say={say} />,
    )}
  </div>
);
