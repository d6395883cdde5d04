import { at, gap, minus, plus, size, type Line, type Point } from './points.ts';

/** Units of the grid between two points of a centre line. */
export const step = 4;

/**
 * A path of the package, in its box of 109 by 109 with y downward, as points on our grid of 1024 units
 * with y upward from -124 to 900.
 */
export const centreLine = (path: string): Line =>
  evenly(traced(path).map(([x, y]): Point => [(x * 1024) / 109, 900 - (y * 1024) / 109]));

const numbersOf = { M: 2, S: 4, C: 6 };

function traced(path: string): Line {
  const line: Point[] = [];
  let pen: Point = [0, 0];
  let handle = pen;
  for (const [, letter = '', args = ''] of path.matchAll(/([MCS])([^MCS]*)/gi)) {
    const command = letter.toUpperCase() as keyof typeof numbersOf;
    const numbers = args.match(/-?(\d+\.?\d*|\.\d+)/g)?.map(Number) ?? [];
    while (numbers.length > 0) {
      const origin: Point = letter === command ? [0, 0] : pen;
      const points = pairs(numbers.splice(0, numbersOf[command])).map((p) => plus(origin, p));
      const end = at(points, 2);
      if (command === 'M') line.push(end);
      else {
        if (command === 'S') points.unshift(minus(plus(pen, pen), handle));
        line.push(...curve(pen, at(points, 0), at(points, 1), end));
      }
      handle = at(points, points.length - 2);
      pen = end;
    }
  }
  return line;
}

const pairs = (numbers: readonly number[]): Point[] =>
  numbers.flatMap((y, index) => (index % 2 === 1 ? [[at(numbers, index - 1), y] as const] : []));

const curve = (from: Point, first: Point, second: Point, to: Point): Line =>
  Array.from({ length: 24 }, (_, index) => {
    const [t, s] = [(index + 1) / 24, 1 - (index + 1) / 24];
    const along = (axis: 0 | 1) =>
      s * s * s * from[axis] +
      3 * s * s * t * first[axis] +
      3 * s * t * t * second[axis] +
      t * t * t * to[axis];
    return [along(0), along(1)];
  });

/** The same line with all its points equally far apart. */
function evenly(line: Line): Line {
  const length = line.reduce((sum, point, index) => sum + gap(point, at(line, index - 1)), 0);
  const even = length / Math.max(4, Math.round(length / step));
  const points = [at(line, 0)];
  let walked = 0;
  line.slice(1).forEach((to, index) => {
    const from = at(line, index);
    const way = minus(to, from);
    const part = size(way);
    while (part > 0 && points.length * even <= walked + part + 1e-6) {
      points.push(plus(from, way, (points.length * even - walked) / part));
    }
    walked += part;
  });
  return points;
}
