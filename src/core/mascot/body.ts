/*
 * Keeps one spring for each channel of each layer and turns poses into the transforms of the
 * render state. A call to retarget sets the goals, step moves the springs and compose writes their
 * values out. The swing function bypasses the springs and writes straight into a transform, so
 * compose would overwrite it if it ran afterwards.
 */
import type { IntensityProfile } from './intensity';
import { MascotLayer } from './layer-tree';
import { poseAtRest, PoseChannel, type IdleLoop, type LayerPose, type MascotPose } from './poses';
import { forEach, type LayerTransform, type MascotRenderState } from './render-state';
import { layerMotion, SpringChannel, springs } from './springs';

const frame = 16.667;

/** Carries every layer into its pose on springs, one after the other. */
export class MascotBody {
  private readonly channels = forEach(MascotLayer.members, () =>
    forEach(PoseChannel.members, (channel) => new SpringChannel(poseAtRest[channel])),
  );
  private readonly all = Object.values(this.channels).flatMap((layer) => Object.values(layer));

  retarget(pose: MascotPose, profile: IntensityProfile, isReduced: boolean): void {
    for (const layer of MascotLayer.members) {
      // The looping layer keeps its former targets, as swing places it. With reduced motion it is
      // sent to its pose like the others.
      if (pose.idleLoop?.layer === layer && !isReduced) continue;
      const { spring, ...at }: LayerPose = pose.layers?.[layer] ?? {};
      const motion = layerMotion[layer];
      const key = profile.springy && !isReduced ? (spring ?? motion.spring) : 'calm';
      // Stagger counts frames: 2 at a scale of 1 waits about 33 ms.
      const delay = isReduced ? 0 : motion.stagger * frame * profile.staggerScale;
      for (const name of PoseChannel.members) {
        const channel = this.channels[layer][name];
        const target = at[name] ?? poseAtRest[name];
        // Only a new target starts the delay again. A channel already on its way there goes on
        // without another wait, though its spring may change.
        if (channel.target !== target) Object.assign(channel, { target, delayMs: delay });
        channel.spec = springs[key];
      }
    }
  }

  get rests(): boolean {
    return this.all.every((channel) => channel.rests);
  }

  step(dt: number): void {
    for (const channel of this.all) channel.step(dt);
  }

  /** Is in its pose without a way there. */
  settle(): void {
    for (const channel of this.all) channel.settle();
  }

  compose({ transforms }: MascotRenderState): void {
    for (const layer of MascotLayer.members) {
      const { x, y, rotate, scale, scaleX, scaleY, opacity } = this.channels[layer];
      const transform = transforms[layer];
      transform.x = x.value;
      transform.y = y.value;
      transform.rotate = rotate.value;
      // The even scale multiplies the one along the axis: 1.1 and 0.9 give 0.99.
      transform.scaleX = scaleX.value * scale.value;
      transform.scaleY = scaleY.value * scale.value;
      transform.opacity = opacity.value;
    }
  }
}

/** Where a looping layer is at a phase from 0 to 1: there and back. */
export function swing(
  transform: LayerTransform,
  { keyframes }: IdleLoop,
  phase: number,
  amplitude: number,
): void {
  // Only the first and last keyframes count; those between are passed over.
  const [from, to] = [keyframes[0], keyframes.at(-1)];
  if (!from || !to || keyframes.length < 2) return;
  // The share is 0 at phase 0, 1 at 0.5 and 0 again at 1, so the loop closes without a jump.
  const share = 0.5 - 0.5 * Math.cos(2 * Math.PI * phase);
  const at = (channel: PoseChannel) => {
    const start = from[channel] ?? poseAtRest[channel];
    return start + ((to[channel] ?? poseAtRest[channel]) - start) * share;
  };
  // Amplitude shrinks the shift and the turn only; scale and opacity swing their full way.
  transform.x = at('x') * amplitude;
  transform.y = at('y') * amplitude;
  transform.rotate = at('rotate') * amplitude;
  transform.scaleX = at('scaleX') * at('scale');
  transform.scaleY = at('scaleY') * at('scale');
  transform.opacity = at('opacity');
}
