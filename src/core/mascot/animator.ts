import type { MascotCharacter, MascotState } from '../models/mascot';
import { MascotLayer, MascotShapeSlot } from '../models/mascot';
import { resolvePose, type LayerPose, type MascotPose } from './poses';
import { newRenderState, type LayerTransform } from './render-state';
import { rigFor } from './rigs';

/** One mascot and what it expresses. A screen keeps it and gives it to a `MascotView`. */
export class MascotAnimator {
  readonly renderState = newRenderState();
  private readonly watchers = new Set<() => void>();

  constructor(
    readonly character: MascotCharacter = 'karasu',
    public state: MascotState = 'ambientIdle',
  ) {
    void this.arrive();
  }

  /** Calls back when there is another picture. Returns the way to stop. */
  readonly watch = (told: () => void): (() => void) => {
    this.watchers.add(told);
    return () => this.watchers.delete(told);
  };

  play(state: MascotState): void {
    this.state = state;
    this.pose(resolvePose(this.renderState.rig.poses, state, 'en').pose);
  }

  private async arrive(): Promise<void> {
    try {
      this.renderState.rig = await rigFor(this.character);
    } catch {
      return; // its place stays empty
    }
    this.play(this.state);
  }

  private pose({ layers = {}, faces = {}, idleLoop }: MascotPose): void {
    const { transforms, faces: drawn } = this.renderState;
    for (const layer of MascotLayer.members) Object.assign(transforms[layer], at(layers[layer]));
    if (idleLoop) Object.assign(transforms[idleLoop.layer], at(idleLoop.keyframes[0]));
    for (const slot of MascotShapeSlot.members) drawn[slot] = faces[slot] ?? 'neutral';
    for (const tell of this.watchers) tell();
  }
}

/** How every screen lets a mascot react. */
export const replayMascotState = (animator: MascotAnimator, state: MascotState): void =>
  animator.play(state);

function at(pose: LayerPose = {}): LayerTransform {
  const { x = 0, y = 0, rotate = 0, scale = 1, scaleX = 1, scaleY = 1, opacity = 1 } = pose;
  return { x, y, rotate, scaleX: scaleX * scale, scaleY: scaleY * scale, opacity };
}
