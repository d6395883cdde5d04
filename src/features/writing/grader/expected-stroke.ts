import { once } from '../../../core/text/once';
import { lengthOf, normalizeCurve, reachOf, rotated, vectorsOf, type Curve } from './curve';

/** Nobody holds the device quite straight. */
const tilts = [Math.PI / 16, Math.PI / 32, 0, -Math.PI / 32, -Math.PI / 16];

/** A stroke of the character, and what the grader needs to know of it again and again. */
export class ExpectedStroke {
  readonly length: number;
  readonly vectors: Curve;
  /** The shape alone, in all tilts. */
  readonly rotatedShapes = once(() => {
    const shape = normalizeCurve(this.median);
    return tilts.map((angle) => rotated(shape, angle));
  });
  readonly reach = () => reachOf(this.rotatedShapes()[0] ?? []);

  constructor(
    /** Its place in the order of strokes. */
    readonly index: number,
    readonly median: Curve,
  ) {
    this.length = lengthOf(median);
    this.vectors = vectorsOf(median);
  }
}
