import { Card } from '../../../core/design/components/card';
import { useHelpText } from '../help-text';
import { diagramKeySegment, helpDiagramRegistry } from './catalogue';
import type { HelpDiagram } from './diagram';
import { DiagramLabel } from './diagram-label';
import { DiagramShapeView } from './diagram-shape';

import styles from './diagram.module.css';

/** A diagram that is not drawn takes no room, and neither does what is written below it. */
export function HelpDiagramCard({ id, caption }: { id: string; caption: string }) {
  const diagram = helpDiagramRegistry.get(id);
  if (!diagram) return null;
  return (
    <figure className={styles.figure}>
      <Card>
        <HelpDiagramView id={id} diagram={diagram} />
      </Card>
      <figcaption>{caption}</figcaption>
    </figure>
  );
}

function HelpDiagramView({
  id,
  diagram: { height, primitives },
}: {
  id: string;
  diagram: HelpDiagram;
}) {
  const h = useHelpText();
  const say = (key: string) => h(`Diagrams.${diagramKeySegment(id)}.${key}`);
  return (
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
}
