import type { FidgetStep, MascotPose, PoseEntrance } from './poses';

/** Poses for a moment, one after the other, over the one that lasts: the squash at the start, a fidget. */
export class Interlude {
  private steps: readonly FidgetStep[] = [];
  private remainingMs = 0;

  get pose(): MascotPose | null {
    return this.steps[0]?.pose ?? null;
  }

  begin(steps: readonly FidgetStep[]): void {
    this.steps = steps;
    this.remainingMs = steps[0]?.ms ?? 0;
  }

  /** Whether another pose has come, or the last one has gone. */
  step(dt: number): boolean {
    if (this.steps.length === 0) return false;
    this.remainingMs -= dt;
    if (this.remainingMs > 0) return false;
    this.begin(this.steps.slice(1));
    return true;
  }
}

/** Down and wide, before it jumps. */
export const squashed = ({ squash, ms }: PoseEntrance): FidgetStep => ({
  pose: {
    layers: { root: { y: 1.5, scaleX: 1 / Math.sqrt(squash), scaleY: squash, spring: 'thud' } },
  },
  ms,
});
