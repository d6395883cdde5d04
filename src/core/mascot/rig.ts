import type { MascotCharacter, MascotShapeSlot } from '../models/mascot';
import type { MascotLayer } from './layer-tree';
import type { MascotPoseTable } from './poses';
import type { MascotShape, Point } from './shapes';

/** Looks of one face part by their names. "neutral" stands in for those that are missing. */
export type FaceVariants = { readonly [name: string]: readonly MascotShape[] };

/** Every mouth comes with the nose above it, and the muzzle below, so that they move together. */
export const withNose = (
  mouths: FaceVariants,
  nose: readonly MascotShape[],
  muzzle: readonly MascotShape[] = [],
): FaceVariants =>
  Object.fromEntries(
    Object.entries(mouths).map(([name, mouth]) => [name, [...muzzle, ...mouth, ...nose]]),
  );

/** All there is to know about how a character looks: 100 by 100 units, y downwards. */
export interface MascotRig {
  readonly layers: { readonly [L in MascotLayer]?: readonly MascotShape[] };
  /** What each layer turns and grows about. */
  readonly pivots: { readonly [L in MascotLayer]?: Point };
  readonly faceVariants: { readonly [S in MascotShapeSlot]?: FaceVariants };
  readonly poses: MascotPoseTable;
}

/** Stands in until a character has arrived: nothing is drawn. */
export const emptyRig: MascotRig = {
  layers: {},
  pivots: {},
  faceVariants: {},
  poses: { familyPoses: {}, statePoses: {}, fidgets: [] },
};

export function variantShapes(
  { faceVariants }: MascotRig,
  slot: MascotShapeSlot,
  name: string,
): readonly MascotShape[] {
  const variants = faceVariants[slot];
  return variants?.[name] ?? variants?.neutral ?? [];
}

const middle: Point = [50, 50];
export const pivotOf = ({ pivots }: MascotRig, layer: MascotLayer): Point =>
  pivots[layer] ?? middle;

/** All chance in a character's motion comes from here, so that it moves the same everywhere. */
export function mascotSeed(character: MascotCharacter): number {
  let hash = 0x811c9dc5;
  for (let at = 0; at < character.length; at++) {
    hash = Math.imul(hash ^ character.charCodeAt(at), 16777619);
  }
  return hash >>> 0;
}
