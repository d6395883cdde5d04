export type Point = readonly [x: number, y: number];
export type Line = readonly Point[];

// Without destructuring, and not with `Math.hypot`: either would take several times as long.

export const plus = (p: Point, q: Point, times = 1): Point => [
  p[0] + q[0] * times,
  p[1] + q[1] * times,
];
export const minus = (p: Point, q: Point): Point => [p[0] - q[0], p[1] - q[1]];
export const dot = (p: Point, q: Point): number => p[0] * q[0] + p[1] * q[1];
export const gap = (p: Point, q: Point): number =>
  Math.sqrt((p[0] - q[0]) ** 2 + (p[1] - q[1]) ** 2);
export const size = (p: Point): number => Math.sqrt(dot(p, p));
export const unit = (p: Point): Point => {
  const share = 1 / (size(p) || 1);
  return [p[0] * share, p[1] * share];
};

// Angles are degrees: 0 to the right, 90 upward.

export const ray = (angle: number): Point => {
  const radians = (angle * Math.PI) / 180;
  return [Math.cos(radians), Math.sin(radians)];
};
export const heading = (from: Point, to: Point): number =>
  (Math.atan2(to[1] - from[1], to[0] - from[0]) * 180) / Math.PI;
/** From -180 to 180. */
export const turn = (from: number, to: number): number => ((to - from + 540) % 360) - 180;

export const clamp = (value: number, low = 0, high = 1): number =>
  Math.min(high, Math.max(low, value));

/** What stands there, or at the nearer end. */
export const at = <T>(items: readonly T[], index: number): T =>
  items[clamp(index, 0, items.length - 1)] as T;

/** How far from `a` along `u` the line through `b` along `v` is met. */
export const meet = (a: Point, u: Point, b: Point, v: Point): number =>
  ((b[0] - a[0]) * v[1] - (b[1] - a[1]) * v[0]) / (u[0] * v[1] - u[1] * v[0]);
