/*
 * Shows a diagram by its id on a card with a caption. HelpDiagramCard asks the registry, and
 * HelpDiagramView gives the painter a say function that finds the labels of this diagram.
 */
import { Card } from '../../../core/design/components/card';
import { useHelpText } from '../help-text';
import { diagramKeySegment, helpDiagramRegistry } from './catalogue';
import type { HelpDiagram } from './diagram';
import { DiagramPainter } from './diagram-painter';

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

/**
 * Label keys are short and local to their diagram: "guest" in "guest-vs-user" is looked up as
 * Diagrams.guestVsUser.guest.
 */
function HelpDiagramView({ id, diagram }: { id: string; diagram: HelpDiagram }) {
  const h = useHelpText();
  return (
    <DiagramPainter
      diagram={diagram}
      say={(key) => h(`Diagrams.${diagramKeySegment(id)}.${key}`)}
    />
  );
}
