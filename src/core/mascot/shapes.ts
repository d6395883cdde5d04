/** One drawable of a mascot. All lengths are hundredths of the mascot's edge, whatever its size. */
export interface MascotShape {
  /**
   * SVG path text; nobody sees more than one decimal. Subpaths are filled by the non-zero rule: one that
   * runs the other way is a hole.
   */
  readonly path: string;
  readonly color: string;
  readonly opacity: number;
  readonly style: 'fill' | 'stroke';
  readonly strokeWidth: number;
  readonly cap: CanvasLineCap;
  readonly join: CanvasLineJoin;
}

interface Stroke {
  readonly opacity?: number;
  readonly cap?: CanvasLineCap;
  readonly join?: CanvasLineJoin;
}

export const fillShape = (path: string, color: string, { opacity = 1 } = {}): MascotShape => ({
  path,
  color,
  opacity,
  style: 'fill',
  strokeWidth: 0,
  cap: 'butt',
  join: 'miter',
});

export const strokeShape = (
  path: string,
  color: string,
  strokeWidth: number,
  { opacity = 1, cap = 'butt', join = 'miter' }: Stroke = {},
): MascotShape => ({ path, color, opacity, style: 'stroke', strokeWidth, cap, join });

export type Point = readonly [x: number, y: number];

/** A closed oval round its centre. */
export function ovalPath([x, y]: Point, width: number, height = width): string {
  const radii = `${inHundredths(width / 2)},${inHundredths(height / 2)}`;
  const [left, right] = [x - width / 2, x + width / 2].map((end) => `${inHundredths(end)},${y}`);
  return `M${left}A${radii} 0 1 0 ${right}A${radii} 0 1 0 ${left}Z`;
}

const inHundredths = (length: number) => Math.round(length * 100) / 100;

/** Eyes that see nothing, on their empty whites: two dots, or two spirals. */
export function blankEyes(
  whites: readonly MascotShape[],
  left: Point,
  right: Point,
  color: string,
) {
  const dot = (centre: Point) => fillShape(ovalPath(centre, 3), color);
  const spiral = (centre: Point) => strokeShape(spiralPath(centre), color, 1.4, { cap: 'round' });
  return {
    dead: [...whites, dot(left), dot(right)],
    dizzy: [...whites, spiral(left), spiral(right)],
  };
}

function spiralPath([x, y]: Point): string {
  const [right, end] = [inHundredths(x + 3), inHundredths(x + 1.9)];
  return `M${right},${y}A3,3 0 1 1 ${x},${y - 3}A1.9,1.9 0 1 0 ${end},${y}`;
}
