import { endingOf, pressure } from './brush.ts';
import { step } from './centre-line.ts';
import { closedPath } from './closed-path.ts';
import {
  at,
  clamp,
  dot,
  gap,
  heading,
  meet,
  minus,
  plus,
  ray,
  turn,
  type Line,
  type Point,
} from './points.ts';

/** A stroke on its way from centre line to outline. */
interface Brush {
  readonly line: Line;
  /** At each point: half the width, the direction, and how far the cut of an end leans. */
  readonly half: readonly number[];
  readonly angle: readonly number[];
  readonly lean: (index: number) => number;
}

/** The painted shape around a centre line; `body` is half the usual width. */
export function outline(line: Line, body: number, isKana: boolean): string {
  const brush = brushAlong(line, body, isKana);
  const last = line.length - 1;
  return closedPath([
    cap(brush, last, 1),
    side(brush, -1).toReversed(),
    cap(brush, 0, -1),
    side(brush, 1),
  ]);
}

function brushAlong(line: Line, body: number, isKana: boolean): Brush {
  const ending = endingOf(line, isKana);
  const last = line.length - 1;
  const half = line.map((_, i) => body * pressure(ending, body, i * step, (last - i) * step));
  const angle = line.map((_, i) => heading(at(line, Math.min(i, last - 1)), at(line, i + 1)));
  // Both ends are cut at the angle at which a right hand holds the brush.
  const hold = ray(-45);
  const cut = (i: number) => {
    const across = dot(hold, ray(at(angle, i) + 90)) || 1e-9;
    return clamp(dot(hold, ray(at(angle, i))) / across, -0.45, 0.45) * at(half, i);
  };
  const [first, end] = [ending.is === 'dot' ? 0 : cut(0), cut(last)];
  const lean = (i: number) =>
    first * Math.exp((-i * step) / body) + end * Math.exp(((i - last) * step) / body);
  return { line, half, angle, lean };
}

/** One side of the stroke. Inside a bend it would cross itself: what lies within the stroke is left out. */
function side(brush: Brush, hand: 1 | -1): Line {
  const { line, half, angle, lean } = brush;
  const points = line.flatMap((centre, i) => {
    const way = at(angle, i);
    const by = turn(at(angle, i - 1), way);
    const parts = Math.ceil(Math.abs(by) / 14) || 1;
    const from = plus(centre, ray(way), hand * lean(i));
    return Array.from({ length: parts }, (_, k) => {
      const turned = way - by + (by * (k + 1)) / parts;
      return plus(from, ray(turned + hand * 90), at(half, i));
    }).filter((point) => !isWithin(brush, i, point));
  });
  return untied(points);
}

function isWithin({ line, half }: Brush, index: number, point: Point): boolean {
  const reach = Math.ceil((3 * at(half, index)) / step);
  const last = Math.min(line.length - 1, index + reach);
  for (let near = Math.max(0, index - reach); near <= last; near++) {
    const width = Math.min(at(half, index), at(half, near));
    if (gap(point, at(line, near)) < width - 0.3) return true;
  }
  return false;
}

/** Cuts off the small loops that are left on the inner side of a bend. */
function untied(line: Line): Line {
  const points = [...line];
  for (let i = 0; i < points.length; i++) {
    for (let j = Math.min(i + 20, points.length - 2); j > i + 1; j--) {
      const crossing = crossingOf(points, i, j);
      if (!crossing) continue;
      points.splice(i + 1, j - i, crossing);
      break;
    }
  }
  return points;
}

/** Where the pieces that begin at these two points cross each other. */
function crossingOf(points: Line, i: number, j: number): Point | null {
  const a = at(points, i);
  const b = at(points, j);
  const afterA = at(points, i + 1);
  const afterB = at(points, j + 1);
  if (gap(a, b) > gap(a, afterA) + gap(b, afterB)) return null; // nearly always
  const u = minus(afterA, a);
  const v = minus(afterB, b);
  const k = meet(a, u, b, v);
  const l = meet(b, v, a, u);
  return k > 0 && k < 1 && l > 0 && l < 1 ? plus(a, u, k) : null;
}

/** The end of a stroke, from its one side to the other. */
const cap = ({ line, half, angle, lean }: Brush, index: number, way: 1 | -1): Line =>
  Array.from({ length: 13 }, (_, k) => {
    const [c, s] = ray(k * 15);
    const [centre, width, ahead] = [at(line, index), at(half, index), at(angle, index)];
    const across = plus(centre, ray(ahead + 90), way * Math.sign(c) * Math.abs(c) ** 0.8 * width);
    return plus(across, ray(ahead), way * (s * 0.6 * width + c * lean(index)));
  });
