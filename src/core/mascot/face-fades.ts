/*
 * Puts a new face part in place at once with a weight of 0, and keeps the old one beside it until
 * the weight reaches 1.
 */
import type { MascotShapeSlot } from '../models/mascot';
import type { MascotPose } from './poses';
import type { MascotRenderState } from './render-state';

const fade = 90;
const faded = ['beak', 'hands', 'prop', 'glasses'] as const satisfies readonly MascotShapeSlot[];

/** Lets one beak, prop or pair of glasses pass into the next. */
export class FaceFades {
  constructor(private readonly state: MascotRenderState) {}

  get rests(): boolean {
    return faded.every((slot) => this.state.faceWeights[slot] === 1);
  }

  change(look: MascotPose['faces'] = {}): void {
    const { faces, previousFaces, faceWeights } = this.state;
    for (const slot of faded) {
      const next = look[slot] ?? 'neutral';
      // The same shape again leaves a running fade alone.
      if (faces[slot] === next) continue;
      previousFaces[slot] = faces[slot];
      faces[slot] = next;
      // A change in mid-fade starts over, from the shape that was just coming in.
      faceWeights[slot] = 0;
    }
  }

  step(dt: number): void {
    const { previousFaces, faceWeights } = this.state;
    for (const slot of faded) {
      // After 45 ms the weight is 0.5. The cap makes it exactly 1, which rests compares with.
      faceWeights[slot] = Math.min(faceWeights[slot] + dt / fade, 1);
      if (faceWeights[slot] === 1) previousFaces[slot] = null;
    }
  }
}
