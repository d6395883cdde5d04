/*
 * Measures lines of points and turns them into what is drawn: `polylinePrefix` cuts off the part
 * up to a share of the length, and `roundedPolylinePath` writes a line as an SVG path with curved
 * corners. Both rest on `distance` and `between`, and neither changes the points it is given.
 */
import type { MapPoint } from './conquest-network';

type Polyline = readonly MapPoint[];

export const distance = (a: MapPoint, b: MapPoint): number => Math.hypot(b.x - a.x, b.y - a.y);

export const lengthOf = (points: Polyline): number =>
  points.reduce((sum, point, index) => sum + distance(points[index - 1] ?? point, point), 0);

/** The first part of a line, by its length. */
export function polylinePrefix(points: Polyline, share: number): Polyline {
  if (share <= 0) return [];
  if (share >= 1) return points;
  let left = share * lengthOf(points);
  const prefix: MapPoint[] = [];
  for (const [index, end] of points.entries()) {
    const start = points[index - 1] ?? end;
    const length = distance(start, end);
    // The test for a length above zero skips the first point, which is its own start, and keeps
    // repeated points from dividing by zero.
    if (length > 0 && length >= left) return [...prefix, between(start, end, left / length)];
    prefix.push(end);
    left -= length;
  }
  // Reached when rounding errors leave a trace of length over, or when all points coincide.
  return prefix;
}

/** How far a corner is cut at most. */
const roundest = 10;

/** The line with soft corners, as the path of an SVG. */
export function roundedPolylinePath(points: Polyline, closed = false): string {
  const [start, ...rest] = points;
  if (!start || rest.length === 0) return '';
  const pieces = rest.map((corner, index) => {
    // `rest` lacks the first point, so `points[index]` is the one before this corner.
    const [before, after] = [points[index] ?? start, rest[index + 1]];
    const [toCorner, onward] = [distance(before, corner), after ? distance(corner, after) : 0];
    // The last point has no corner to cut, and a side of no length would divide by zero below.
    if (!after || toCorner === 0 || onward === 0) return `L${text(corner)}`;
    // At most half of each side, so that the curves of two neighbouring corners cannot overlap.
    const radius = Math.min(toCorner / 2, onward / 2, roundest);
    const entry = between(corner, before, radius / toCorner);
    const exit = between(corner, after, radius / onward);
    // Only on a straight line do entry and exit lie two radii apart; no curve is needed there.
    const isStraight = Math.abs(distance(entry, exit) - 2 * radius) < 1e-6;
    return isStraight ? `L${text(corner)}` : `L${text(entry)}Q${text(corner)} ${text(exit)}`;
  });
  return `M${text(start)}${pieces.join('')}${closed ? 'Z' : ''}`;
}

const text = ({ x, y }: MapPoint) => `${x} ${y}`;

const between = (a: MapPoint, b: MapPoint, share: number): MapPoint => ({
  x: a.x + (b.x - a.x) * share,
  y: a.y + (b.y - a.y) * share,
});
