import type { ParticleShape } from './particle-shapes';
import { seededRandom } from './random';

export type ParticleTint = 'accent' | 'spark' | 'ok' | 'warn' | 'danger' | 'info' | 'neutral';

/** How particles move. */
type ParticleFlow = 'burst' | 'fountain' | 'rain' | 'rise';

/** How the particles of one celebration look and fly. */
export interface ParticleSpec {
  /** As many as are wanted; the device may bear fewer. */
  readonly count: number;
  readonly shape: ParticleShape;
  readonly flow: ParticleFlow;
  readonly tints: readonly ParticleTint[];
  /** How far their ways part. */
  readonly spread: number;
  /** How far they fly and fall, in halves of the shorter side. */
  readonly speed: number;
  readonly gravity: number;
  /** The most turns on the way. */
  readonly spin: number;
  readonly sizeMin: number;
  readonly sizeMax: number;
  /** The latest start, as a share of the whole flight. */
  readonly delaySpread: number;
}

export interface Particle {
  readonly angle: number;
  readonly speed: number;
  readonly size: number;
  readonly spin: number;
  readonly delay: number;
  readonly gravity: number;
}

/** As many particles as are wanted, allowed and good for the device. */
export function particleBudget(limit: number, wanted: number, scale: number): number {
  const count = Math.min(limit, wanted);
  return count <= 0 ? 0 : Math.max(1, Math.floor(count * Math.min(Math.max(scale, 0), 1)));
}

/** The same particles for the same seed. The order of the random numbers is part of how they look. */
export function spawnParticles(
  { flow, spread, speed, gravity, spin, sizeMin, sizeMax, delaySpread }: ParticleSpec,
  count: number,
  seed: number,
): readonly Particle[] {
  const random = seededRandom(seed);
  return Array.from({ length: count }, (_, index) => ({
    angle: directionOf(flow, index / count, random) + (random() - 0.5) * 0.6 * spread,
    speed: (random() * 0.65 + 0.35) * speed,
    size: sizeMin + random() * (sizeMax - sizeMin),
    spin: (2 * random() - 1) * spin,
    delay: random() * delaySpread,
    gravity: flow === 'rise' ? 0 : (random() * 0.5 + 0.25) * gravity,
  }));
}

const up = -Math.PI / 2;

function directionOf(flow: ParticleFlow, share: number, random: () => number): number {
  if (flow === 'burst') return share * 2 * Math.PI;
  if (flow === 'rain') return -up;
  return (random() - 0.5) * (flow === 'fountain' ? 1.6 : 0.5) + up;
}
