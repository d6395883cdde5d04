/** A cubic Bézier from (0, 0) to (1, 1) by its two control points. */
export type Curve = readonly [x1: number, y1: number, x2: number, y2: number];

/** A fast start and a long settling. */
export const standardCurve: Curve = [0.16, 1, 0.3, 1];
export const travelCurve: Curve = [0.65, 0, 0.35, 1];
/** Goes past its end and comes back. */
export const overshootCurve: Curve = [0.34, 1.56, 0.64, 1];

export const cssCurve = (curve: Curve): string => `cubic-bezier(${curve.join(', ')})`;

/** The height of the curve at a time between 0 and 1; it may lie above 1. */
export function valueOnCurve([x1, y1, x2, y2]: Curve, time: number): number {
  if (time <= 0 || time >= 1) return Math.min(Math.max(time, 0), 1);
  let [least, most] = [0, 1];
  for (let step = 0; step < 24; step++) {
    const middle = (least + most) / 2;
    if (bezier(x1, x2, middle) < time) least = middle;
    else most = middle;
  }
  return bezier(y1, y2, least);
}

const bezier = (a: number, b: number, t: number) =>
  3 * (1 - t) ** 2 * t * a + 3 * (1 - t) * t ** 2 * b + t ** 3;
