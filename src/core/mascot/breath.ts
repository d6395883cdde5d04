import type { MascotRandom } from './chance';
import type { MascotRenderState } from './render-state';

interface CyclePhase {
  readonly periodMs: number;
  readonly offsetMs: number;
}

/** Breathes, and sways its head a little. */
export class MascotBreath {
  private readonly breath: CyclePhase;
  private readonly sway: CyclePhase;

  constructor(
    chance: MascotRandom,
    private readonly state: MascotRenderState,
  ) {
    this.breath = cycleOf(chance, 3400, 400);
    this.sway = cycleOf(chance, 5200, 700);
  }

  at(time: number, isReduced: boolean): void {
    const [breath, sway] = [wave(this.breath, time), wave(this.sway, time)];
    Object.assign(this.state, still);
    if (isReduced) {
      this.state.accessoryOpacity = 1 - 0.035 * breath;
      return;
    }
    this.state.breathScaleY = 1 + 0.012 * breath;
    this.state.breathLift = 0.6 * breath;
    this.state.headSway = (2 * sway - 1) * 0.8;
  }

  stop(): void {
    Object.assign(this.state, still);
  }
}

const still = { breathScaleY: 1, breathLift: 0, accessoryOpacity: 1, headSway: 0 };

function cycleOf(chance: MascotRandom, centre: number, spread: number): CyclePhase {
  const periodMs = chance.spread(centre, spread);
  return { periodMs, offsetMs: chance.next() * periodMs };
}

const wave = ({ periodMs, offsetMs }: CyclePhase, time: number) =>
  0.5 - 0.5 * Math.cos((2 * Math.PI * (time + offsetMs)) / periodMs);
