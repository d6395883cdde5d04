import { useLayoutEffect, useRef } from 'react';

import { Card } from '../../../core/design/components/card';
import { useUiLocale } from '../../../core/text/language';
import { useHelpText } from '../help-text';
import { diagramKeySegment, helpDiagramRegistry } from './catalogue';
import type { HelpDiagram } from './diagram';
import { Primitive } from './diagram-primitive';
import { fitLabels } from './fit-labels';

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

function HelpDiagramView({ id, diagram }: { id: string; diagram: HelpDiagram }) {
  const h = useHelpText();
  const locale = useUiLocale();
  const drawing = useRef<SVGSVGElement>(null);
  const text = (key: string) => h(`Diagrams.${diagramKeySegment(id)}.${key}`);
  useLayoutEffect(() => {
    const svg = drawing.current;
    if (!svg) return undefined;
    const resized = new ResizeObserver(() => fitLabels(svg));
    resized.observe(svg);
    return () => resized.disconnect();
  }, [locale]);
  return (
    <svg
      ref={drawing}
      viewBox={`0 0 320 ${diagram.height}`}
      role="img"
      aria-label={text('title')}
      className={styles.drawing}
    >
      {diagram.primitives.map((primitive, index) => (
        <Primitive key={index} of={primitive} text={text} />
      ))}
    </svg>
  );
}
