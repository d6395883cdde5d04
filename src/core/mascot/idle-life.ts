import type { LifeMode } from './animation-budget';
import { MascotBlink } from './blink';
import { MascotBreath } from './breath';
import { MascotRandom } from './chance';
import type { IdleFidget } from './poses';
import type { MascotRenderState } from './render-state';

/** What a mascot does of its own accord: it breathes, blinks, and fidgets while nothing happens. */
export class IdleLife {
  readonly blink: MascotBlink;
  private readonly breath: MascotBreath;
  private readonly chance: MascotRandom;
  private fidgetMs: number | null = null;
  private age = 0;

  constructor(seed: number, state: MascotRenderState) {
    const chance = new MascotRandom(seed);
    this.breath = new MascotBreath(chance, state);
    this.blink = new MascotBlink(chance, state);
    this.chance = new MascotRandom((seed ^ 0x5bd1e995) >>> 0);
  }

  /** How long (ms) nobody could see that it lives. */
  get pause(): number {
    return Math.min(this.breath.pauseAt(this.age), this.blink.pause);
  }

  step(dt: number, mode: LifeMode, isReduced: boolean): void {
    this.age += dt;
    if (mode === 'full') this.breath.at(this.age, isReduced);
    else this.breath.stop();
    if (mode === 'off') this.blink.stop();
    else this.blink.step(dt);
  }

  /** One of them every 11 to 19 seconds, and more often at a higher rate. */
  nextFidget(dt: number, fidgets: readonly IdleFidget[], rate: number): IdleFidget | null {
    if (rate === 0) return null;
    const pause = () => (11000 + 8000 * this.chance.next()) / rate;
    this.fidgetMs = (this.fidgetMs ?? pause()) - dt;
    if (this.fidgetMs > 0) return null;
    const fidget = fidgets[Math.floor(this.chance.next() * fidgets.length)];
    this.fidgetMs = pause();
    return fidget ?? null;
  }

  /** Where a loop of this length is just now, from 0 to 1. */
  phaseOf(periodMs: number, offsetMs: number): number {
    return ((this.age + offsetMs) % periodMs) / periodMs;
  }
}
