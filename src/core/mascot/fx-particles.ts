import type { MascotFxKind, MascotFxTint } from '../models/mascot';
import { MascotRandom } from './chance';
import { fxLooks } from './fx-shapes';
import type { FxSpec } from './poses';
import type { DrawnParticle, MascotRenderState } from './render-state';
import type { Point } from './shapes';

export type FxPalette = Readonly<Record<MascotFxTint, string>>;

interface FxParticle {
  readonly kind: MascotFxKind;
  readonly tint: MascotFxTint;
  readonly origin: Point;
  /** The way of its whole life. */
  readonly velocity: Point;
  readonly fall: number;
  readonly angle: number;
  readonly spin: number;
  readonly scale: number;
  readonly lifeMs: number;
  readonly delayMs: number;
  readonly looping: boolean;
  /** It circles its origin instead. */
  readonly orbitRadius: number;
}

const mostInLoop = 4;
const mostAtAll = 36;

/** Sparks, hearts and sweat around a mascot. */
export class FxParticleSystem {
  palette: FxPalette | null = null;
  private particles: readonly FxParticle[] = [];
  private elapsedMs = 0;

  constructor(
    private readonly seed: number,
    private readonly state: MascotRenderState,
  ) {}

  /** In place of those that still fly. Each play throws them in another way. */
  emit(specs: readonly FxSpec[], burstCap: number, play: number): void {
    const chance = new MascotRandom((this.seed ^ Math.imul(play, 0x9e3779b9)) >>> 0);
    this.elapsedMs = 0;
    this.particles = specs.flatMap((spec) => {
      const most = Math.min(spec.mode === 'loop' ? mostInLoop : burstCap, mostAtAll);
      const count = Math.min(spec.count, most);
      const make = spec.mode === 'loop' ? loopParticle : burstParticle;
      return Array.from({ length: count }, (_, index) => make(spec, chance, index, count));
    });
  }

  clear(): void {
    this.particles = [];
    this.state.drawnCount = 0;
  }

  get isLive(): boolean {
    return this.particles.some(
      ({ looping, delayMs, lifeMs }) => looping || this.elapsedMs < delayMs + lifeMs,
    );
  }

  step(dt: number): void {
    this.elapsedMs += dt;
    const { drawnParticles } = this.state;
    let count = 0;
    for (const particle of this.particles) {
      const age = this.elapsedMs - particle.delayMs;
      if (age < 0 || (age > particle.lifeMs && !particle.looping)) continue;
      const drawn = (drawnParticles[count++] ??= blank());
      drawn.shapes = fxLooks[particle.kind].shapes;
      drawn.color = this.palette?.[particle.tint] ?? 'transparent';
      fly(drawn, particle, (age % particle.lifeMs) / particle.lifeMs);
    }
    this.state.drawnCount = count;
  }
}

const blank = (): DrawnParticle => ({
  shapes: [],
  color: '',
  x: 0,
  y: 0,
  rotate: 0,
  scale: 1,
  opacity: 0,
});

function fly(drawn: DrawnParticle, particle: FxParticle, phase: number): void {
  const { origin, velocity, fall, angle, spin, scale, looping, orbitRadius } = particle;
  if (orbitRadius > 0) {
    const turn = 2 * Math.PI * phase;
    drawn.x = origin[0] + Math.cos(turn) * orbitRadius;
    drawn.y = origin[1] + Math.sin(turn) * orbitRadius;
    Object.assign(drawn, { rotate: 0, scale, opacity: 0.9 });
    return;
  }
  const ease = 1 - (1 - phase) ** 2;
  drawn.x = origin[0] + velocity[0] * ease;
  drawn.y = origin[1] + velocity[1] * ease + fall * Math.max(0, (phase - 0.55) / 0.45);
  drawn.rotate = angle + spin * ease;
  drawn.scale = looping ? scale : 0.3 + (scale - 0.3) * ease;
  drawn.opacity = looping
    ? 0.9 * Math.min(1, phase / 0.25, (1 - phase) / 0.4)
    : Math.min(1, phase / 0.2, (1 - phase) / 0.35);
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

function burstParticle(
  spec: FxSpec,
  chance: MascotRandom,
  index: number,
  count: number,
): FxParticle {
  if (spec.kind === 'speedLines') return speedLine(spec, chance, index, count);
  const falls = spec.kind === 'confetti' || spec.kind === 'dust';
  const cone = spec.kind === 'confetti' ? 150 : 120;
  const direction = inRadians(chance.spread(-90, cone / 2));
  const distance = 13 + 16 * chance.next();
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

function loopParticle(
  spec: FxSpec,
  chance: MascotRandom,
  index: number,
  count: number,
): FxParticle {
  const velocity: Point = [chance.spread(0, 3), -(6 + 5 * chance.next())];
  const lifeMs = 1800 + 1200 * chance.next();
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
