import type { GridPoint } from '../../../core/design/painters/glyph';

export type Curve = readonly GridPoint[];

/** Not with `Math.hypot`, which takes much longer: a verdict asks for some ten thousand distances. */
export const distance = (a: GridPoint, b: GridPoint): number =>
  Math.sqrt((a[0] - b[0]) ** 2 + (a[1] - b[1]) ** 2);

export const lengthOf = (curve: Curve): number =>
  vectorsOf(curve).reduce((sum, vector) => sum + distance(vector, [0, 0]), 0);

export const vectorsOf = (curve: Curve): Curve =>
  curve.slice(1).map((point, index) => {
    const before = curve[index] ?? point;
    return [point[0] - before[0], point[1] - before[1]];
  });

/** A pen that rests tells the same place again and again. */
export const dedupePoints = (curve: Curve): Curve =>
  curve.filter(([x, y], index) => {
    const before = curve[index - 1];
    return !before || before[0] !== x || before[1] !== y;
  });

export const rotated = (curve: Curve, angle: number): Curve => {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return curve.map(([x, y]) => [x * cos - y * sin, x * sin + y * cos]);
};

/** How far it gets from the origin. */
export const reachOf = (curve: Curve): number =>
  curve.reduce((reach, point) => Math.max(reach, distance(point, [0, 0])), 0);

/** The shape alone, wherever and however large it was drawn. */
export const normalizeCurve = (curve: Curve): Curve => subdivideCurve(scaledCurve(curve));

/** Around the origin, with both ends some 1 away from it. */
export function scaledCurve(curve: Curve): Curve {
  const points = resampleCurve(curve);
  const [x, y] = [
    average(points.map((point) => point[0])),
    average(points.map((point) => point[1])),
  ];
  const centred = points.map((point): GridPoint => [point[0] - x, point[1] - y]);
  const [first, last] = [centred[0], centred.at(-1)];
  if (!first || !last) return centred;
  const scale = Math.sqrt((first[0] ** 2 + first[1] ** 2 + last[0] ** 2 + last[1] ** 2) / 2);
  return scale === 0 ? centred : centred.map((point) => [point[0] / scale, point[1] / scale]);
}

export const average = (values: readonly number[]): number =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

const pieces = 29;

/** The same way in pieces of equal length. */
export function resampleCurve(curve: Curve): Curve {
  const [first, ...rest] = curve;
  const last = rest.at(-1);
  if (!first || !last) return curve;
  const piece = lengthOf(curve) / pieces;
  const points = [first];
  let next = 0;
  let from = first;
  for (let count = 1; count < pieces; count++) {
    let left = piece;
    for (let head = rest[next]; head; head = rest[++next]) {
      const gap = distance(from, head);
      if (gap >= left) {
        from = towards(from, head, left);
        break;
      }
      left -= gap;
      from = head;
    }
    if (next >= rest.length) from = last;
    points.push(from);
  }
  return [...points, last];
}

const longestPiece = 0.05;

/** Puts points in between, so that no two neighbours are far from each other. */
export function subdivideCurve(curve: Curve): Curve {
  return curve.flatMap((point, index) => {
    const before = curve[index - 1];
    if (!before) return [point];
    const length = distance(before, point);
    const count = Math.max(1, Math.ceil(length / longestPiece));
    return Array.from({ length: count }, (_, part) =>
      part === count - 1 ? point : towards(before, point, ((part + 1) * length) / count),
    );
  });
}

function towards(from: GridPoint, to: GridPoint, way: number): GridPoint {
  const length = distance(from, to);
  if (length === 0) return to;
  const share = way / length;
  return [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
}

/**
 * The discrete Fréchet distance: how long a leash has to be between two who walk along the curves and
 * never go back. Infinite as soon as it is known to be longer than `longest`.
 */
export function frechetDistance(a: Curve, b: Curve, longest = Infinity): number {
  const [long, short] = a.length >= b.length ? [a, b] : [b, a];
  const leashes = new Float64Array(short.length); // of the row before, up to the place that is next
  for (const [row, point] of long.entries()) {
    let diagonal = row === 0 ? 0 : Infinity;
    let left = Infinity;
    let shortest = Infinity;
    for (let column = 0; column < short.length; column++) {
      const above = row === 0 ? Infinity : (leashes[column] ?? Infinity);
      left = Math.max(Math.min(above, diagonal, left), distance(point, short[column] ?? point));
      diagonal = above;
      leashes[column] = left;
      shortest = Math.min(shortest, left);
    }
    if (shortest > longest) return Infinity;
  }
  return leashes.at(-1) ?? Infinity;
}
