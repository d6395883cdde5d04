/*
 * Draws the shapes of a diagram as SVG elements; labels are left to DiagramLabel. DiagramShapeView
 * switches on kind, with diagramInkColor for the colours, outlineOf for optional borders and
 * arrowHead for the end of a path.
 */
import type { DiagramOutline, DiagramShape, Point } from './diagram';
import { diagramInkColor } from './diagram-ink';

export function DiagramShapeView({ of }: { of: DiagramShape }) {
  switch (of.kind) {
    case 'rect': {
      const { x, y, width, height, radius, fill, fillOpacity } = of;
      const looks = { fill: diagramInkColor(fill), fillOpacity, ...outlineOf(of) };
      return <rect {...{ x, y, width, height, rx: radius }} {...looks} />;
    }
    case 'circle': {
      const { cx, cy, r, fill } = of;
      return (
        <circle
          {...{ cx, cy, r }}
          fill={fill ? diagramInkColor(fill) : 'none'}
          {...outlineOf(of)}
        />
      );
    }
    case 'path': {
      const { points, ink, strokeWidth, arrow } = of;
      const stroke = {
        stroke: diagramInkColor(ink),
        strokeWidth,
        strokeLinejoin: 'round',
      } as const;
      return (
        <>
          <polyline points={points.join(' ')} fill="none" strokeLinecap="round" {...stroke} />
          {arrow && <polygon points={arrowHead(points)} fill={diagramInkColor(ink)} />}
        </>
      );
    }
  }
}

/**
 * Width and dashes count only together with a stroke: without one the result is undefined and no
 * border is drawn.
 */
const outlineOf = ({ stroke, strokeWidth = 1.5, dashed }: DiagramOutline) =>
  stroke && {
    stroke: diagramInkColor(stroke),
    strokeWidth,
    strokeLinecap: 'round' as const,
    strokeDasharray: dashed ? '6 4' : undefined,
  };

/** A triangle at the last point, in the direction of the last line. */
export function arrowHead(points: readonly Point[]): string {
  // Only the last two points matter, so a path needs at least two for its arrow to sit right.
  const [[fromX, fromY] = [0, 0], [x, y] = [0, 0]] = points.slice(-2);
  const angle = Math.atan2(y - fromY, x - fromX);
  // Steps 7 units back from the tip, turned 0.45 radians to either side. For a line from 0,0 to
  // 100,0 the corners are about 93.7,3.04 and 93.7,-3.04.
  const side = (turn: number) => [x - 7 * Math.cos(angle + turn), y - 7 * Math.sin(angle + turn)];
  return [[x, y], side(-0.45), side(0.45)].join(' ');
}
