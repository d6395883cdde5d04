/** A light mass on a soft spring: it goes a little too far and comes back. */
const [mass, stiffness, damping] = [0.9, 320, 22];

interface Glide {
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
export function glide({ from, to, velocity = 0, tolerance, draw, done }: Glide): () => void {
  const fading = damping / (2 * mass);
  const swing = Math.sqrt(stiffness / mass - fading ** 2);
  const start = performance.now();
  const distance = from - to;
  const push = (velocity + fading * distance) / swing;
  const reach = Math.hypot(distance, push);
  let frame = requestAnimationFrame(step);
  function step(now: number) {
    const time = Math.max(0, now - start) / 1000;
    const fade = Math.exp(-fading * time);
    if (reach * fade <= tolerance) {
      draw(to);
      done?.();
      return;
    }
    const angle = swing * time;
    draw(to + fade * (distance * Math.cos(angle) + push * Math.sin(angle)));
    frame = requestAnimationFrame(step);
  }
  return () => cancelAnimationFrame(frame);
}

/** The further it is pulled beyond its end, the less it gives; it never gives more than the limit. */
export const rubberBand = (distance: number, limit: number): number =>
  limit <= 0
    ? 0
    : Math.sign(distance) * (1 - 1 / ((Math.abs(distance) / limit) * 0.55 + 1)) * limit;
