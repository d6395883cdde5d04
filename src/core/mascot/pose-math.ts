/*
 * Combines and scales poses without changing the ones it is given, as those come from tables that
 * are used again and again. Merging works channel by channel within a layer and slot by slot
 * within the faces, while everything else is replaced as a whole. Scaling touches only the numbers
 * in the layers and measures each from its own rest value, so an amplitude of 0 gives the resting
 * position and not a layer of size 0.
 */
import type { LayerPose, MascotPose } from './poses';

/** A pose for a moment, such as a fidget, laid over the one that lasts. */
export function mergePose(base: MascotPose, over: MascotPose): MascotPose {
  // A copy of the outer object is enough, since the loop puts a new object in place of each layer
  // it touches and never writes into one of the base.
  const layers = { ...base.layers };
  for (const [layer, pose] of Object.entries(over.layers ?? {})) {
    const name = layer as keyof typeof layers;
    // Channels that `over` leaves out survive: a base head of `{ y: 2, rotate: 4 }` under `{
    // rotate: -8 }` becomes `{ y: 2, rotate: -8 }`. A layer the base does not have spreads as
    // nothing.
    layers[name] = { ...layers[name], ...pose };
  }
  // `faces`, `layers` and `life` must come after the two spreads, or those of `over` would replace
  // the merged ones. An `fx` list in `over` replaces that of the base and is not added to it. The
  // `life` of the base is dropped even where `over` names none.
  return {
    ...base,
    ...over,
    faces: { ...base.faces, ...over.faces },
    layers,
    life: over.life ?? 'full',
  };
}

/** The same pose, held back or exaggerated. */
export function scalePose(pose: MascotPose, amplitude: number): MascotPose {
  // Returns the very same object when there is nothing to scale, so callers must not change the
  // result.
  if (amplitude === 1 || !pose.layers) return pose;
  const layers = Object.entries(pose.layers).map(([layer, at]) => [layer, scaled(at, amplitude)]);
  // Faces, effects, the entrance and the idle loop keep their full strength. Keyframes of a loop
  // are therefore not scaled along with the layer they move.
  return { ...pose, layers: Object.fromEntries(layers) };
}

/**
 * These rest at 1, so only their distance from 1 is scaled. The offsets below rest at 0 and can be
 * multiplied directly.
 */
const factors = new Set(['scale', 'scaleX', 'scaleY']);
const offsets = new Set(['x', 'y', 'rotate']);

function scaled(pose: LayerPose, amplitude: number): LayerPose {
  const channels = Object.entries(pose).map(([channel, value]) => {
    // Lets the name of the spring through, the one entry of a layer pose that is not a number.
    if (typeof value !== 'number') return [channel, value];
    if (offsets.has(channel)) return [channel, value * amplitude];
    // With an amplitude of 1.5 a scale of 1.04 becomes 0.04 * 1.5 + 1 = 1.06. Opacity is in
    // neither set and passes unchanged, so a layer that a pose hides with 0 stays hidden at every
    // amplitude.
    return [channel, factors.has(channel) ? (value - 1) * amplitude + 1 : value];
  });
  return Object.fromEntries(channels) as LayerPose;
}
