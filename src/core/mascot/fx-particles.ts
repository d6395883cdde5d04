/*
 * Holds the particles of one play and writes those in view into the render state. A call to emit
 * replaces the set and puts the clock back to 0; step moves that one clock on and works out each
 * picture afresh from a particle's age, so no error builds up. The list of drawn particles is a
 * pool that is used again, and only its first drawnCount entries belong to the present picture.
 */
import { MascotRandom } from './chance';
import { burstParticle, loopParticle, type FxParticle } from './fx-particle';
import { fxLooks, type MascotFxTint } from './fx-shapes';
import type { FxSpec } from './poses';
import type { DrawnParticle, MascotRenderState } from './render-state';

export type FxPalette = Readonly<Record<MascotFxTint, string>>;

const mostInLoop = 4;
const mostAtAll = 36;
/** Until then a letter of sleep or a puff of steam drifts no further than to the next dot of the screen. */
const driftPause = 150;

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
    // The same seed and play give the same throw again.
    const chance = new MascotRandom((this.seed ^ Math.imul(play, 0x9e3779b9)) >>> 0);
    this.elapsedMs = 0;
    this.particles = specs.flatMap((spec) => {
      // The caps hold for each spec, not for all together. A loop asking for 6 gets 4 whatever
      // burstCap says; a burst of 50 under a cap of 40 gets 36.
      const most = Math.min(spec.mode === 'loop' ? mostInLoop : burstCap, mostAtAll);
      const count = Math.min(spec.count, most);
      const make = spec.mode === 'loop' ? loopParticle : burstParticle;
      return Array.from({ length: count }, (_, index) => make(spec, chance, index, count));
    });
  }

  clear(): void {
    this.particles = [];
    // Without this the last picture's particles would still count as drawn until the next step.
    this.state.drawnCount = 0;
  }

  get hasLiveParticles(): boolean {
    return this.particles.some((particle) => particle.looping || this.isFlying(particle));
  }

  /** Whether nothing flies but what never ends. */
  get rests(): boolean {
    // A burst still waiting out its delay counts as flying, so the system does not rest before it
    // has appeared.
    return !this.particles.some((particle) => !particle.looping && this.isFlying(particle));
  }

  /** How long (ms) a picture of what never ends may stand. */
  get pause(): number {
    const loops = this.particles.filter(({ looping }) => looping);
    if (loops.length === 0) return Infinity;
    // A single circling particle is enough to ask for a picture at every frame.
    return loops.some(({ orbitRadius }) => orbitRadius > 0) ? 0 : driftPause;
  }

  step(dt: number): void {
    this.elapsedMs += dt;
    const { drawnParticles } = this.state;
    let count = 0;
    for (const particle of this.particles) {
      const age = this.elapsedMs - particle.delayMs;
      if (age < 0 || (age > particle.lifeMs && !particle.looping)) continue;
      // The index moves on only for particles in view, so they stand at the front of the pool
      // without gaps.
      const drawn = (drawnParticles[count++] ??= blank());
      drawn.shapes = fxLooks[particle.kind].shapes;
      drawn.color = this.palette?.[particle.tint] ?? 'transparent';
      // A loop aged 3000 ms with a life of 2000 ms is at phase 0.5 of its second round.
      fly(drawn, particle, (age % particle.lifeMs) / particle.lifeMs);
    }
    this.state.drawnCount = count;
  }

  private isFlying({ delayMs, lifeMs }: FxParticle): boolean {
    return this.elapsedMs < delayMs + lifeMs;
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
  // Fast at first, then slower: at phase 0.5 it has gone 0.75 of its way.
  const ease = 1 - (1 - phase) ** 2;
  drawn.x = origin[0] + velocity[0] * ease;
  // The fall sets in at phase 0.55 and is half done at 0.775.
  drawn.y = origin[1] + velocity[1] * ease + fall * Math.max(0, (phase - 0.55) / 0.45);
  drawn.rotate = angle + spin * ease;
  drawn.scale = looping ? scale : 0.3 + (scale - 0.3) * ease;
  // Opacity is 0 at both ends of a life, which hides a loop's leap back to its origin.
  drawn.opacity = looping
    ? 0.9 * Math.min(1, phase / 0.25, (1 - phase) / 0.4)
    : Math.min(1, phase / 0.2, (1 - phase) / 0.35);
}
