import type { DiagramInk } from '../../models/help';
import { cssColor } from '../theme/color';
import { jlptLevelColor } from '../theme/palettes';
import { useBoxSize } from './box-size';

interface Outline {
  readonly stroke?: DiagramInk;
  readonly strokeWidth?: number;
  readonly dashed?: boolean;
}

export interface DiagramRect extends Outline {
  readonly kind: 'rect';
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly radius: number;
  readonly fill: DiagramInk;
  readonly fillOpacity?: number;
}

export interface DiagramCircle extends Outline {
  readonly kind: 'circle';
  readonly cx: number;
  readonly cy: number;
  readonly r: number;
  readonly fill?: DiagramInk;
}

export interface DiagramPath {
  readonly kind: 'path';
  /** x and y in turn. */
  readonly points: readonly number[];
  readonly ink: DiagramInk;
  readonly strokeWidth: number;
  /** Points with its last end. */
  readonly arrow?: boolean;
}

export interface DiagramText {
  readonly kind: 'text';
  readonly x: number;
  /** Where the letters stand. */
  readonly y: number;
  readonly size: number;
  /** Of a text in the learner's language; what needs no translation stands in `text`. */
  readonly key?: string;
  readonly text?: string;
  readonly suffix?: string;
  /** What of the text stands at x. */
  readonly anchor: 'start' | 'middle' | 'end';
  readonly ink: DiagramInk;
  readonly bold?: boolean;
  readonly japanese?: boolean;
}

/** A small drawing that explains something, 320 units wide; what comes later lies above. */
export interface HelpDiagram {
  readonly height: number;
  readonly primitives: readonly (DiagramRect | DiagramCircle | DiagramPath | DiagramText)[];
}

const designWidth = 320;

/** Draws a diagram over the whole width, in the colours of the page. */
export function DiagramPainter({
  diagram,
  label,
  textOf,
}: {
  diagram: HelpDiagram;
  /** What is read aloud in its place. */
  label: string;
  textOf: (key: string) => string;
}) {
  const [box, { width }] = useBoxSize<SVGSVGElement>();
  return (
    <svg
      ref={box}
      role="img"
      aria-label={label}
      viewBox={`0 0 ${designWidth} ${diagram.height}`}
      style={{ display: 'block', width: '100%' }}
    >
      {diagram.primitives.map((primitive, index) => (
        <Primitive key={index} of={primitive} textOf={textOf} scale={width / designWidth || 1} />
      ))}
    </svg>
  );
}

interface Writing {
  readonly textOf: (key: string) => string;
  /** Pixels to one unit. */
  readonly scale: number;
}

function Primitive({ of, ...writing }: Writing & { of: HelpDiagram['primitives'][number] }) {
  switch (of.kind) {
    case 'rect': {
      const { x, y, width, height, radius, fill, fillOpacity } = of;
      const box = { x, y, width, height, rx: radius, fillOpacity };
      return <rect {...box} fill={diagramInkColor(fill)} {...outline(of)} />;
    }
    case 'circle': {
      const { cx, cy, r, fill } = of;
      return (
        <circle {...{ cx, cy, r }} fill={fill ? diagramInkColor(fill) : 'none'} {...outline(of)} />
      );
    }
    case 'path':
      return <Line of={of} />;
    case 'text':
      return <Label of={of} {...writing} />;
  }
}

const outline = ({ stroke, strokeWidth, dashed }: Outline) =>
  stroke && {
    stroke: diagramInkColor(stroke),
    strokeWidth,
    strokeLinecap: 'round' as const,
    strokeDasharray: dashed ? '6 4' : undefined,
  };

function Line({ of: { points, ink, strokeWidth, arrow } }: { of: DiagramPath }) {
  const color = diagramInkColor(ink);
  return (
    <>
      <polyline
        points={points.join(' ')}
        fill="none"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      {arrow && <polygon points={arrowHead(points).join(' ')} fill={color} />}
    </>
  );
}

/** The three corners of the head at the end of a line. */
export function arrowHead(points: readonly number[]): readonly number[] {
  const [fromX = 0, fromY = 0, x = 0, y = 0] = points.slice(-4);
  const direction = Math.atan2(y - fromY, x - fromX);
  const corner = (angle: number) => [x - 7 * Math.cos(angle), y - 7 * Math.sin(angle)];
  return [x, y, ...corner(direction - 0.45), ...corner(direction + 0.45)];
}

function Label({ of, scale, textOf }: Writing & { of: DiagramText }) {
  const { x, y, size, key, text, suffix, anchor, ink, bold, japanese } = of;
  return (
    <text
      x={x}
      y={y}
      textAnchor={anchor}
      fill={diagramInkColor(ink)}
      lang={japanese ? 'ja' : undefined}
      // Kanji below 12 pixels cannot be read, however small the drawing is.
      fontSize={japanese ? Math.max(12 / scale, size) : size}
      fontWeight={bold && !japanese ? 600 : 400}
    >
      {key === undefined ? text : textOf(key)}
      {suffix}
    </text>
  );
}

/** The colour of an ink in the theme around it, for styles. */
export const diagramInkColor = (ink: DiagramInk): string => levels[ink] ?? `var(--${ink})`;

const levels: Partial<Record<DiagramInk, string>> = {
  jlptN5: cssColor(jlptLevelColor('n5')),
  jlptN4: cssColor(jlptLevelColor('n4')),
  jlptN3: cssColor(jlptLevelColor('n3')),
  jlptN2: cssColor(jlptLevelColor('n2')),
  jlptN1: cssColor(jlptLevelColor('n1')),
};
