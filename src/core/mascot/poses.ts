import type { UiLocale } from '../models/account';
import {
  mascotFamilyOf,
  type MascotFamily,
  type MascotShapeSlot,
  type MascotState,
} from '../models/mascot';
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';
import { type LifeMode } from './animation-budget';
import type { MascotFxKind, MascotFxTint } from './fx-shapes';
import { type MascotLayer } from './layer-tree';
import type { Point } from './shapes';
import { memeAllowed, stateInfo } from './state-info';

export const PoseChannel = enumeration('PoseChannel', [
  'x',
  'y',
  'rotate',
  'scale',
  'scaleX',
  'scaleY',
  'opacity',
]);
export type PoseChannel = OneOf<typeof PoseChannel>;

export const poseAtRest = {
  x: 0,
  y: 0,
  rotate: 0,
  scale: 1,
  scaleX: 1,
  scaleY: 1,
  opacity: 1,
} as const satisfies Record<PoseChannel, number>;

export type SpringKey = 'body' | 'limb' | 'pop' | 'snap' | 'thud' | 'trail' | 'calm';

/** Whether an effect plays once or loops. */
type MascotFxMode = 'burst' | 'loop';

/** How far a layer is from its rest, and the spring that carries it there. */
export type LayerPose = { readonly [C in PoseChannel]?: number } & { readonly spring?: SpringKey };

/** A look and an attitude. What a pose leaves out rests, and every face part is "neutral". */
export interface MascotPose {
  readonly faces?: { readonly [S in MascotShapeSlot]?: string };
  readonly layers?: { readonly [L in MascotLayer]?: LayerPose };
  /** A squash at the start. */
  readonly entrance?: PoseEntrance;
  readonly fx?: readonly FxSpec[];
  readonly idleLoop?: IdleLoop;
  readonly life?: LifeMode;
  /** How long it lasts, where that differs from other characters. */
  readonly holdMs?: number;
}

export interface PoseEntrance {
  readonly squash: number;
  readonly ms: number;
}

export interface FxSpec {
  readonly kind: MascotFxKind;
  readonly count: number;
  readonly mode: MascotFxMode;
  readonly tint?: MascotFxTint;
  readonly origin?: Point;
}

/** One layer swings between the first and the last keyframe while the pose lasts. */
export interface IdleLoop {
  readonly layer: MascotLayer;
  readonly keyframes: readonly LayerPose[];
  readonly periodMs: number;
  readonly phaseSpreadMs?: number;
}

export interface FidgetStep {
  readonly pose: MascotPose;
  readonly ms: number;
}

export interface IdleFidget {
  readonly name: string;
  readonly steps: readonly FidgetStep[];
}

/** How one character shows everything: a pose for each family, and some for single states. */
export interface MascotPoseTable {
  readonly familyPoses: { readonly [F in MascotFamily]?: MascotPose };
  readonly statePoses: { readonly [S in MascotState]?: MascotPose };
  /** What it does of its own accord while nothing happens. */
  readonly fidgets: readonly IdleFidget[];
}

export interface ResolvedPose {
  readonly pose: MascotPose;
  /** Another than was asked for where a joke is not told. */
  readonly shown: MascotState;
}

/** The pose of a state replaces that of its family as a whole. */
export function resolvePose(
  { statePoses, familyPoses }: MascotPoseTable,
  state: MascotState,
  language: UiLocale | null,
): ResolvedPose {
  const { memeFallback } = stateInfo(state);
  const shown = memeFallback && !memeAllowed(state, language) ? memeFallback : state;
  return { shown, pose: statePoses[shown] ?? familyPoses[mascotFamilyOf(shown)] ?? {} };
}
