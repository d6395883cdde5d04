import { once } from '../../../core/text/once';
import {
  average,
  distance,
  lengthOf,
  reachOf,
  scaledCurve,
  subdivideCurve,
  vectorsOf,
  type Curve,
} from './curve';
import type { ExpectedStroke } from './expected-stroke';

/** What the pen has written. It is compared with several strokes, but measured once. */
export class DrawnStroke {
  readonly length: number;
  readonly vectors: Curve;
  /** The shape alone, as few points and as many. */
  private readonly scaled = once(() => scaledCurve(this.points));
  readonly shape = once(() => subdivideCurve(this.scaled()));
  private readonly distances = new Map<ExpectedStroke, number>();

  constructor(readonly points: Curve) {
    this.length = lengthOf(points);
    this.vectors = vectorsOf(points);
  }

  readonly reach = (): number => reachOf(this.scaled());

  /** How far its points lie from those of the stroke, on average. */
  distanceTo(stroke: ExpectedStroke): number {
    const known = this.distances.get(stroke);
    if (known !== undefined) return known;
    const away = average(this.points.map((point) => nearest(point, stroke.median)));
    this.distances.set(stroke, away);
    return away;
  }
}

function nearest(point: Curve[number], median: Curve): number {
  let least = Infinity;
  for (const other of median) least = Math.min(least, distance(point, other));
  return least;
}
