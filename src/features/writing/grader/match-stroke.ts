import type { GridPoint } from '../../../core/design/painters/glyph';
import { flag } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import {
  dedupePoints,
  distance,
  frechetDistance,
  lengthOf,
  reachOf,
  scaledCurve,
  subdivideCurve,
  vectorsOf,
  type Curve,
} from './curve';
import type { ExpectedStroke } from './expected-stroke';

export class StrokeMatch extends record('StrokeMatch', {
  isMatch: flag,
  /** It has the right shape, but was drawn from its end to its start. */
  isStrokeBackwards: flag,
}) {}

const noMatch = new StrokeMatch({ isMatch: false, isStrokeBackwards: false });

/** How much is forgiven: more than 1 for beginners. */
export interface Strictness {
  readonly leniency: number;
  /** Who sees the outline has no excuse for another place. */
  readonly outlineVisible: boolean;
}

// In units of the grid; each is multiplied by the leniency.
const farthestOnAverage = 350;
const farthestEnd = 250;
const shortestShare = 0.35;
const mostDifferentShape = 0.4;

/** Compares what was drawn with the stroke that comes next, and with those that come later. */
export function matchStroke(
  drawn: Curve,
  strokes: readonly ExpectedStroke[],
  index: number,
  strictness: Strictness,
): StrokeMatch {
  const points = dedupePoints(drawn);
  const stroke = strokes[index];
  if (points.length < 2 || !stroke) return noMatch;
  const { isMatch, averageDistance } = compare(points, stroke, strictness);
  if (!isMatch) return backwardsOrNot(points, stroke, strictness);
  const closest = strokes
    .slice(index + 1)
    .map((later) => compare(points, later, strictness))
    .filter((later) => later.isMatch)
    .reduce((least, later) => Math.min(least, later.averageDistance), averageDistance);
  if (averageDistance <= closest) return noMatch.copy({ isMatch: true });
  // It fits a later stroke better, so it has to fit this one well.
  const adjustment = (0.6 * (closest + averageDistance)) / (2 * averageDistance);
  const strict = { ...strictness, leniency: strictness.leniency * adjustment };
  if (compare(points, stroke, strict).isMatch) return noMatch.copy({ isMatch: true });
  return backwardsOrNot(points, stroke, strict);
}

const backwardsOrNot = (points: Curve, stroke: ExpectedStroke, strictness: Strictness) => {
  // Too far away is too far in either direction.
  const isStrokeBackwards = compare(points.toReversed(), stroke, strictness).isMatch;
  return noMatch.copy({ isStrokeBackwards });
};

function compare(points: Curve, stroke: ExpectedStroke, { leniency, outlineVisible }: Strictness) {
  const averageDistance = average(points.map((point) => nearest(point, stroke.median)));
  const allowance = outlineVisible || stroke.index > 0 ? 0.5 : 1;
  const isMatch =
    averageDistance <= allowance * farthestOnAverage * leniency &&
    startAndEndMatch(points, stroke, leniency) &&
    directionMatches(points, stroke) &&
    lengthMatches(points, stroke, leniency) &&
    shapeMatches(points, stroke, leniency);
  return { isMatch, averageDistance };
}

const average = (values: readonly number[]) =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

const nearest = (point: GridPoint, median: Curve) =>
  median.reduce((least, other) => Math.min(least, distance(point, other)), Infinity);

function startAndEndMatch(points: Curve, { median }: ExpectedStroke, leniency: number): boolean {
  const isNear = (a: GridPoint | undefined, b: GridPoint | undefined) =>
    a !== undefined && b !== undefined && distance(a, b) <= farthestEnd * leniency;
  return isNear(median[0], points[0]) && isNear(median.at(-1), points.at(-1));
}

/** Each piece of the way counts with the direction of the stroke that it is most like. */
const directionMatches = (points: Curve, { vectors }: ExpectedStroke): boolean =>
  average(
    vectorsOf(points).map((drawn) =>
      vectors.reduce((most, vector) => Math.max(most, likeness(vector, drawn)), -Infinity),
    ),
  ) > 0;

const likeness = (a: GridPoint, b: GridPoint) =>
  (a[0] * b[0] + a[1] * b[1]) / (distance(a, [0, 0]) * distance(b, [0, 0]));

const lengthMatches = (points: Curve, { length }: ExpectedStroke, leniency: number): boolean =>
  (leniency * (lengthOf(points) + 25)) / (length + 25) >= shortestShare;

function shapeMatches(points: Curve, stroke: ExpectedStroke, leniency: number): boolean {
  const allowance = mostDifferentShape * leniency;
  const shape = scaledCurve(points);
  // A scribble that ends where it began can be scaled up to any size, and to millions of points.
  if (reachOf(shape) > stroke.reach() + allowance) return false;
  const drawn = subdivideCurve(shape);
  return stroke.rotatedShapes().some((one) => frechetDistance(drawn, one) <= allowance);
}
