import {
  at,
  clamp,
  dot,
  gap,
  heading,
  minus,
  plus,
  turn,
  unit,
  type Line,
  type Point,
} from './points.ts';

/** Joins lines, each beginning where the one before ends, to a closed path of few cubic curves. */
export function closedPath(parts: readonly Line[]): string {
  const ring: Point[] = [];
  const joints = parts.map(
    (part) => ring.push(...part.filter((p, i) => i > 0 && gap(p, at(part, i - 1)) > 0.3)) - 1,
  );
  const count = ring.length;
  const point = (index: number) => at(ring, (index + count) % count);
  const isSharp = ring.map((_, i) => {
    const [before, after] = [heading(point(i - 1), point(i)), heading(point(i), point(i + 1))];
    return Math.abs(turn(before, after)) > 32;
  });
  const isSmooth = (index: number) => !isSharp[(index + count) % count];
  const knots = Array.from(ring.keys()).filter(
    (i) => isSharp[i] || (joints.includes(i) && isSmooth(i + 1) && isSmooth(i - 1)),
  );
  const curves = knots.flatMap((from, k) => {
    const to = knots[k + 1] ?? at(knots, 0) + count;
    const run = Array.from({ length: to - from + 1 }, (_, i) => point(from + i));
    const leaving = minus(point(from + 1), point(isSmooth(from) ? from - 1 : from));
    const arriving = minus(point(to - 1), point(isSmooth(to % count) ? to + 1 : to));
    return curvesThrough(run, unit(leaving), unit(arriving));
  });
  return `M${point(at(knots, 0)).map(Math.round).join(' ')}${curves.join('')}Z`;
}

/** The curve nearest to a run of points that leaves along `t0` and arrives against `t1`; in halves where one is too far off. */
function curvesThrough(run: Line, t0: Point, t1: Point): readonly string[] {
  let times = timesOf(run);
  for (let round = 0; ; round++) {
    const curve = nearestCurve(run, times, t0, t1);
    const fit = fitOf(run, times, curve);
    if (fit.worst < 4 || run.length < 4) {
      return [`C${curve.slice(1).flat().map(Math.round).join(' ')}`];
    }
    if (round === 3) {
      const { farthest } = fit;
      const way = unit(minus(at(run, farthest - 1), at(run, farthest + 1)));
      return [
        ...curvesThrough(run.slice(0, farthest + 1), t0, way),
        ...curvesThrough(run.slice(farthest), unit(minus([0, 0], way)), t1),
      ];
    }
    times = fit.times;
  }
}

/** When each point is reached, from 0 to 1. */
function timesOf(run: Line): readonly number[] {
  const walked = [0];
  for (let i = 1; i < run.length; i++)
    walked.push(at(walked, i - 1) + gap(at(run, i), at(run, i - 1)));
  return walked.map((way) => way / at(walked, run.length - 1));
}

type Curve = readonly [Point, Point, Point, Point];

/** By least squares. */
function nearestCurve(run: Line, times: readonly number[], t0: Point, t1: Point): Curve {
  const [a, b] = [at(run, 0), at(run, run.length - 1)];
  const length = run.reduce((sum, point, i) => sum + gap(point, at(run, i - 1)), 0);
  let [c00, c01, c11, x0, x1] = [0, 0, 0, 0, 0];
  run.forEach((point, i) => {
    const t = at(times, i);
    const s = 1 - t;
    const [w0, w1] = [3 * s * s * t, 3 * s * t * t];
    const rest = minus(point, plus(b, minus(a, b), s * s * (1 + 2 * t)));
    c00 += w0 * w0;
    c01 += w0 * w1 * dot(t0, t1);
    c11 += w1 * w1;
    x0 += w0 * dot(t0, rest);
    x1 += w1 * dot(t1, rest);
  });
  const divisor = c00 * c11 - c01 * c01;
  const [k0, k1] = [(x0 * c11 - x1 * c01) / divisor, (c00 * x1 - c01 * x0) / divisor];
  const isSound = Math.min(k0, k1) > length * 0.05 && Math.max(k0, k1) < length;
  return [a, plus(a, t0, isSound ? k0 : length / 3), plus(b, t1, isSound ? k1 : length / 3), b];
}

/** How far off the curve is, where most, and times at which it is nearer to the points. */
function fitOf(run: Line, times: readonly number[], [a, q0, q1, b]: Curve) {
  let [worst, farthest] = [0, 1];
  const better = times.map((t, i) => {
    if (i === 0 || i === run.length - 1) return t;
    const mid = between(q0, q1, t);
    const from = between(between(a, q0, t), mid, t);
    const speed = minus(between(mid, between(q1, b, t), t), from);
    const off = minus(at(run, i), plus(from, speed, t));
    if (dot(off, off) > worst) [worst, farthest] = [dot(off, off), i];
    return clamp(t + dot(off, speed) / (3 * dot(speed, speed) || 1));
  });
  return { worst, farthest, times: better };
}

const between = (from: Point, to: Point, share: number): Point =>
  plus(from, minus(to, from), share);
