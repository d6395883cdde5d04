export interface Spring {
  readonly mass: number;
  readonly stiffness: number;
  readonly damping: number;
}

/** Goes a little too far and comes back. */
export const lightSpring: Spring = { mass: 0.9, stiffness: 320, damping: 22 };
/** Comes to rest without going too far. */
export const calmSpring: Spring = { mass: 1, stiffness: 260, damping: 34 };

export const springFor = (isReduced: boolean): Spring => (isReduced ? calmSpring : lightSpring);

interface SpringState {
  readonly position: number;
  /** In units a second. */
  readonly velocity: number;
}

/** Where a weight on the spring is after some seconds, on its way from one place to another. */
export function springMotion(
  { mass, stiffness, damping }: Spring,
  from: number,
  to: number,
  velocity = 0,
): (seconds: number) => SpringState {
  const distance = from - to;
  const fading = damping / (2 * mass);
  const push = velocity + fading * distance;
  const swing = stiffness / mass - fading ** 2;
  // Soft springs swing along a sine, stiff dampers creep along its hyperbolic sister.
  const rate = Math.sqrt(Math.abs(swing));
  const [sin, cos] = swing > 0 ? [Math.sin, Math.cos] : [Math.sinh, Math.cosh];
  return (seconds) => {
    const fade = Math.exp(-fading * seconds);
    const along = cos(rate * seconds);
    const across = rate === 0 ? seconds : sin(rate * seconds) / rate;
    return {
      position: to + fade * (distance * along + push * across),
      velocity: fade * (velocity * along - (fading * push + swing * distance) * across),
    };
  };
}
