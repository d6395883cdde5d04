/*
 * Draws up the whole life of a particle in advance: where it starts, how far it goes, how long it
 * lasts and when it begins. Bursts fly once, speed lines stand in a ring, and loops start over
 * without end. Nothing moves here; the particle system works out each picture from these fixed
 * values and the particle's age.
 */
import type { MascotRandom } from './chance';
import { fxLooks, type MascotFxKind, type MascotFxTint } from './fx-shapes';
import type { FxSpec } from './poses';
import type { Point } from './shapes';

export interface FxParticle {
  readonly kind: MascotFxKind;
  readonly tint: MascotFxTint;
  readonly origin: Point;
  /** The way of its whole life. */
  readonly velocity: Point;
  /**
   * Added to y near the end of the life, on top of the velocity.
   */
  readonly fall: number;
  readonly angle: number;
  readonly spin: number;
  readonly scale: number;
  readonly lifeMs: number;
  /**
   * Counts from the moment of emission; until it is over the particle is not drawn.
   */
  readonly delayMs: number;
  readonly looping: boolean;
  /** It circles its origin instead. */
  readonly orbitRadius: number;
}

const common = (spec: FxSpec, index: number) => ({
  kind: spec.kind,
  // Every other piece of paper has the second colour.
  tint:
    spec.kind === 'confetti' && index % 2 === 1
      ? ('companion' as const)
      : (spec.tint ?? fxLooks[spec.kind].tint),
  origin: spec.origin ?? fxLooks[spec.kind].origin,
});

const inRadians = (degrees: number) => (degrees * Math.PI) / 180;

export function burstParticle(
  spec: FxSpec,
  chance: MascotRandom,
  index: number,
  count: number,
): FxParticle {
  if (spec.kind === 'speedLines') return speedLine(spec, chance, index, count);
  const falls = spec.kind === 'confetti' || spec.kind === 'dust';
  const cone = spec.kind === 'confetti' ? 150 : 120;
  // Y grows downwards, so -90 points up. Confetti, with a cone of 150, leaves between -165 and -15
  // degrees.
  const direction = inRadians(chance.spread(-90, cone / 2));
  const distance = 13 + 16 * chance.next();
  // The fields draw from chance in the order written, so moving one changes what a given seed
  // throws.
  return {
    ...common(spec, index),
    velocity: [Math.cos(direction) * distance, Math.sin(direction) * distance],
    fall: falls ? 7 + 5 * chance.next() : 0,
    angle: 0,
    spin: chance.spread(0, 260),
    scale: 0.7 + 0.7 * chance.next(),
    lifeMs: 700 + 400 * chance.next(),
    delayMs: 100 * chance.next(),
    looping: false,
    orbitRadius: 0,
  };
}

/** One of a ring round the mascot. */
function speedLine(spec: FxSpec, chance: MascotRandom, index: number, count: number): FxParticle {
  // Even steps with a little disorder: of 8 lines, the one at index 2 lies between 90 and 108
  // degrees.
  const degrees = (index / count) * 360 + 18 * chance.next();
  const [angle, distance] = [inRadians(degrees), 30 + 4 * chance.next()];
  return {
    ...common(spec, index),
    origin: [50 + Math.cos(angle) * distance, 46 + Math.sin(angle) * distance],
    velocity: [0, 0],
    fall: 0,
    angle: degrees,
    spin: 0,
    scale: 1,
    lifeMs: 550,
    delayMs: 120 * chance.next(),
    looping: false,
    orbitRadius: 0,
  };
}

export function loopParticle(
  spec: FxSpec,
  chance: MascotRandom,
  index: number,
  count: number,
): FxParticle {
  const velocity: Point = [chance.spread(0, 3), -(6 + 5 * chance.next())];
  const lifeMs = 1800 + 1200 * chance.next();
  // The delays spread the particles over a life, so they do not rise together: with 4 of them and
  // a life of 2400 ms, index 2 begins after 1200 to 1500 ms.
  return {
    ...common(spec, index),
    velocity,
    fall: 0,
    angle: 0,
    spin: 0,
    lifeMs,
    delayMs: (index * lifeMs) / count + 300 * chance.next(),
    scale: 0.8 + 0.5 * chance.next() + 0.12 * index,
    looping: true,
    orbitRadius: spec.kind === 'starsDaze' ? 7 + 1.5 * index : 0,
  };
}
