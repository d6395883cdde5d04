import type { MascotRandom } from './chance';
import type { MascotRenderState } from './render-state';

interface CyclePhase {
  readonly periodMs: number;
  readonly offsetMs: number;
}

/** How far wings and head go, in hundredths of the edge, and how far before anybody could see it. */
const way = { breath: 0.9, sway: 1 };
const visible = 0.33;
const [shortestPause, longestPause] = [200, 600];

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

  /** How long (ms) a picture may stand: each costs the battery as much, however little has moved. */
  pauseAt(time: number): number {
    const moved = (cycle: CyclePhase, pause: number) =>
      Math.abs(wave(cycle, time + pause) - wave(cycle, time));
    const isSeen = (pause: number) =>
      way.breath * moved(this.breath, pause) + way.sway * moved(this.sway, pause) > visible;
    let pause = shortestPause;
    while (pause < longestPause && !isSeen(pause)) pause += 25;
    return pause;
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
