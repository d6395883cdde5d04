import { eachFrame } from './frames';
import { lightSpring, springMotion, type Spring } from './springs';

interface Glide {
  readonly spring?: Spring;
  readonly from: number;
  readonly to: number;
  /** In units a second. */
  readonly velocity?: number;
  /** So near to its end that it may stand still. */
  readonly tolerance: number;
  readonly draw: (value: number) => void;
  /** Not called when it is stopped on its way. */
  readonly done?: () => void;
}

/** Lets a value swing to its end, from the speed that the finger gave it. Returns the way to stop it. */
export function glide({
  spring = lightSpring,
  from,
  to,
  velocity,
  tolerance,
  draw,
  done,
}: Glide): () => void {
  const motion = springMotion(spring, from, to, velocity);
  return eachFrame((elapsed) => {
    const now = motion(elapsed / 1000);
    // Slow enough that it cannot leave the tolerance again.
    const rests =
      Math.abs(now.position - to) <= tolerance && Math.abs(now.velocity) <= tolerance * 10;
    draw(rests ? to : now.position);
    if (rests) done?.();
    return !rests;
  });
}

/** The further it is pulled beyond its end, the less it gives; it never gives more than the limit. */
export const rubberBand = (distance: number, limit: number): number =>
  limit <= 0
    ? 0
    : Math.sign(distance) * (1 - 1 / ((Math.abs(distance) / limit) * 0.55 + 1)) * limit;
