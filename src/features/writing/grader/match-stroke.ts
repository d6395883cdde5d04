import type { GridPoint } from '../../../core/design/painters/glyph';
import { flag } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { average, dedupePoints, distance, frechetDistance, type Curve } from './curve';
import { DrawnStroke } from './drawn-stroke';
import type { ExpectedStroke } from './expected-stroke';

export class StrokeMatch extends record('StrokeMatch', {
  isMatch: flag,
  /** It has the right shape, but was drawn from its end to its start. */
  isStrokeBackwards: flag,
}) {}

const match = new StrokeMatch({ isMatch: true, isStrokeBackwards: false });
const noMatch = match.copy({ isMatch: false });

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
  points: Curve,
  strokes: readonly ExpectedStroke[],
  index: number,
  strictness: Strictness,
): StrokeMatch {
  const drawn = new DrawnStroke(dedupePoints(points));
  const stroke = strokes[index];
  if (drawn.points.length < 2 || !stroke) return noMatch;
  if (!isMatch(drawn, stroke, strictness)) return backwardsOrNot(drawn, stroke, strictness);
  const distance = drawn.distanceTo(stroke);
  const closest = strokes.slice(index + 1).reduce((least, later) => {
    const isCloser = drawn.distanceTo(later) < least && isMatch(drawn, later, strictness);
    return isCloser ? drawn.distanceTo(later) : least;
  }, distance);
  if (distance <= closest) return match;
  // It fits a later stroke better, so it has to fit this one well.
  const adjustment = (0.6 * (closest + distance)) / (2 * distance);
  const strict = { ...strictness, leniency: strictness.leniency * adjustment };
  return isMatch(drawn, stroke, strict) ? match : backwardsOrNot(drawn, stroke, strict);
}

function backwardsOrNot(drawn: DrawnStroke, stroke: ExpectedStroke, strictness: Strictness) {
  // Too far away is too far in either direction.
  const reversed = new DrawnStroke(drawn.points.toReversed());
  return noMatch.copy({ isStrokeBackwards: isMatch(reversed, stroke, strictness) });
}

function isMatch(drawn: DrawnStroke, stroke: ExpectedStroke, strictness: Strictness): boolean {
  const { leniency, outlineVisible } = strictness;
  const allowance = outlineVisible || stroke.index > 0 ? 0.5 : 1;
  return (
    drawn.distanceTo(stroke) <= allowance * farthestOnAverage * leniency &&
    startAndEndMatch(drawn, stroke, leniency) &&
    directionMatches(drawn, stroke) &&
    lengthMatches(drawn, stroke, leniency) &&
    shapeMatches(drawn, stroke, leniency)
  );
}

function startAndEndMatch(
  { points }: DrawnStroke,
  { median }: ExpectedStroke,
  leniency: number,
): boolean {
  const isNear = (a: GridPoint | undefined, b: GridPoint | undefined) =>
    a !== undefined && b !== undefined && distance(a, b) <= farthestEnd * leniency;
  return isNear(median[0], points[0]) && isNear(median.at(-1), points.at(-1));
}

/** Each piece of the way counts with the direction of the stroke that it is most like. */
const directionMatches = (drawn: DrawnStroke, { vectors }: ExpectedStroke): boolean =>
  average(
    drawn.vectors.map((piece) =>
      vectors.reduce((most, vector) => Math.max(most, likeness(vector, piece)), -Infinity),
    ),
  ) > 0;

const likeness = (a: GridPoint, b: GridPoint) =>
  (a[0] * b[0] + a[1] * b[1]) / (distance(a, [0, 0]) * distance(b, [0, 0]));

const lengthMatches = (drawn: DrawnStroke, { length }: ExpectedStroke, leniency: number) =>
  (leniency * (drawn.length + 25)) / (length + 25) >= shortestShare;

function shapeMatches(drawn: DrawnStroke, stroke: ExpectedStroke, leniency: number): boolean {
  const allowance = mostDifferentShape * leniency;
  // A scribble that ends where it began can be scaled up to any size, and to millions of points.
  if (drawn.reach() > stroke.reach() + allowance) return false;
  const shape = drawn.shape();
  return stroke.rotatedShapes().some((one) => frechetDistance(shape, one, allowance) <= allowance);
}
