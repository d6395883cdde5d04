import { classes } from '../../../core/design/components/classes';
import type { DiagramText } from './diagram';
import { diagramInkColor } from './diagram-ink';

import styles from './diagram.module.css';

/** From where letters stand to the middle of their line. */
const rise = 0.35;

/**
 * A text lies over the drawing instead of in it: so it stays large enough to read where the drawing
 * is small, and goes on in a second line where its box is narrow.
 */
export function DiagramLabel({
  of: { x, y, size, ink, text, suffix = '', anchor = 'middle', bold, japanese, room },
  height,
  say,
}: {
  of: DiagramText;
  /** Of the whole drawing. */
  height: number;
  say: (key: string) => string;
}) {
  return (
    <span
      aria-hidden="true"
      className={classes(styles.label, anchor !== 'start' && styles[anchor], bold && styles.bold)}
      lang={japanese ? 'ja' : undefined}
      style={{
        left: `${x / 3.2}%`,
        top: `${((y - rise * size) / height) * 100}%`,
        maxWidth: room && `${room / 3.2}%`,
        color: diagramInkColor(ink),
        fontSize: `max(${japanese ? 12 : 11}px, ${size / 3.2}cqw)`,
      }}
    >
      {text.startsWith('~') ? text.slice(1) : say(text)}
      {suffix}
    </span>
  );
}
