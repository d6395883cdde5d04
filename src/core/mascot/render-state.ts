/*
 * Describes everything needed to draw one mascot at one moment and makes such a state at rest. The
 * state is one long-lived object: the containers are fixed, but the values in them are
 * overwritten, as `LayerPassages` does with the transforms. Whoever wants to keep an earlier
 * picture must therefore copy it first.
 */
import { MascotShapeSlot } from '../models/mascot';
import { MascotLayer } from './layer-tree';
import { emptyRig, type MascotRig } from './rig';
import type { MascotShape } from './shapes';

/**
 * Holds numbers only, and `LayerPassages.compose` relies on it: it blends every key by arithmetic,
 * so a field of another type would break it. A pose may give a single `scale`, but here there are
 * only the two axes.
 */
export interface LayerTransform {
  x: number;
  y: number;
  /** In degrees. */
  rotate: number;
  scaleX: number;
  scaleY: number;
  opacity: number;
}

/**
 * Its fields are writable, so one particle object can be updated from frame to frame.
 */
export interface DrawnParticle {
  shapes: readonly MascotShape[];
  color: string;
  x: number;
  y: number;
  rotate: number;
  scale: number;
  opacity: number;
}

/** One picture of a mascot. The animator changes it in place before each frame. */
export interface MascotRenderState {
  /**
   * Can be exchanged while the state lives on: it starts as `emptyRig`, and rigs are loaded
   * asynchronously.
   */
  rig: MascotRig;
  readonly transforms: { readonly [L in MascotLayer]: LayerTransform };
  readonly faces: { [S in MascotShapeSlot]: string };
  /** The parts that fade out, and how far the current ones have come in. */
  readonly previousFaces: { [S in MascotShapeSlot]: string | null };
  /**
   * Goes with `previousFaces`: a weight of 1 and a previous face of `null` mean that no change is
   * under way in that slot.
   */
  readonly faceWeights: { [S in MascotShapeSlot]: number };
  breathScaleY: number;
  breathLift: number;
  accessoryOpacity: number;
  headSway: number;
  /** 0 is open, 1 is closed. */
  lidLeft: number;
  lidRight: number;
  readonly drawnParticles: DrawnParticle[];
  drawnCount: number;
}

/**
 * Every call builds its own objects, so two mascots share no transforms. The callback also runs
 * once per layer; one common object would make all layers move together.
 */
export const newRenderState = (): MascotRenderState => ({
  rig: emptyRig,
  transforms: forEach(MascotLayer.members, () => ({
    x: 0,
    y: 0,
    rotate: 0,
    scaleX: 1,
    scaleY: 1,
    opacity: 1,
  })),
  faces: forEach(MascotShapeSlot.members, () => 'neutral'),
  previousFaces: forEach(MascotShapeSlot.members, () => null),
  faceWeights: forEach(MascotShapeSlot.members, () => 1),
  breathScaleY: 1,
  breathLift: 0,
  accessoryOpacity: 1,
  headSway: 0,
  lidLeft: 0,
  lidRight: 0,
  drawnParticles: [],
  drawnCount: 0,
});

/**
 * Calls `value` once for each key, in order. The cast holds only if `keys` lists all of `K`, which
 * is why the member lists of the enumerations are passed.
 */
export const forEach = <K extends string, V>(keys: readonly K[], value: (key: K) => V) =>
  Object.fromEntries(keys.map((key) => [key, value(key)])) as { [key in K]: V };
