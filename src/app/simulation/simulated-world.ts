import { createServer } from '../../../server/app';
import { seed as seededLearner } from '../../../server/shared/learners';
import { issueToken } from '../../../server/shared/tokens';
import type { Learner, World } from '../../../server/shared/world';
import { newCard } from '../../../server/study/cards';
import { Study } from '../../../server/study/study';
import { Dice } from '../../core/data/database/test-dice';
import { isoText } from '../../core/records/time';
import { changesStillWaiting, disagreements } from './agreement';
import { happenings } from './happenings';
import { SimulatedDevice } from './simulated-device';
import { SimulatedLine } from './simulated-line';
import { SimulatedClock, SimulatedTime } from './simulated-time';
import type { SimulatedWindow } from './simulated-window';
import { allWork } from './work/all-work';
import type { Work } from './work/work';

/** Something that was done, and the server must know of once. */
export interface Done {
  readonly work: Work;
  /** Null for a guest: then it is for whoever signs in next on that device. */
  readonly learnerId: string | null;
  /** How it is found on the server. Two that are alike have the same. */
  readonly mark: string;
  /** A window may end, or the disk be full, before it is known to be saved or undone. */
  is: 'unsure' | 'made' | 'undone';
}

const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];

/** Mostly the next thing happens at once; now and then hours go by first, or days. */
const pauses = {
  none: { weight: 93, most: 1000 },
  break: { weight: 5, most: 2 * hour },
  days: { weight: 1.7, most: 10 * day },
  weeks: { weight: 0.3, most: 40 * day },
};

/** Two learners, their devices and the server. A seed decides everything that happens. */
export class SimulatedWorld {
  readonly trace: string[] = [];
  readonly done: Done[] = [];
  readonly devices: SimulatedDevice[] = [];

  private constructor(
    readonly dice: Dice,
    readonly time: SimulatedTime,
    readonly line: SimulatedLine,
    readonly server: World,
    readonly learners: readonly [Learner, Learner],
  ) {}

  static async make(seed: number): Promise<SimulatedWorld> {
    // Windows load them when they need them, which takes time of the real world.
    await Promise.all([import('../../core/data/sync/push'), import('../../core/data/sync/pull')]);
    const [dice, time] = [new Dice(seed), new SimulatedTime()];
    await time.pass(0);
    const { routes, server } = await serverWithWorld();
    const line = new SimulatedLine(routes, time, dice);
    const world = new SimulatedWorld(dice, time, line, server, [
      learnerWithCards(server, seededLearner.email),
      learnerWithCards(server, 'budi@velunkora.test'),
    ]);
    await world.addDevice('phone', 2);
    await world.addDevice('tablet', 1);
    return world;
  }

  studyOf = (learner: Learner): Study => new Study(this.server, learner);

  tokenOf = (learner: Learner): string => issueToken(this.server, learner);

  /** As when a password is changed: whatever was signed in is so no more. */
  endTokens(learner: Learner): void {
    learner.tokenNumber++;
  }

  begin(work: Work, { learnerId }: SimulatedWindow, mark: string): Done {
    const done: Done = { work, learnerId, mark, is: 'unsure' };
    this.done.push(done);
    return done;
  }

  async live(events: number): Promise<void> {
    for (let event = 0; event < events; event++) {
      const device = this.dice.pick(this.devices) as SimulatedDevice;
      const at = this.dice.below(device.windows.length);
      const name = this.dice.weighted(happenings);
      this.trace.push(`${isoText(this.time.now)} ${device.name} ${at} ${name}`);
      const scene = { world: this, device, window: known(device.windows[at]) };
      // What a full disk refuses, the learner is told.
      Promise.resolve(happenings[name].do(scene)).catch(() => {});
      const { most } = pauses[this.dice.weighted(pauses)];
      await this.time.pass(this.dice.below(most));
    }
  }

  /** The storms are over, and everybody signs in everywhere. Gives what is wrong then. */
  async faults(): Promise<readonly string[]> {
    Object.assign(this.line, { isFaulty: false, isMaintenance: false });
    for (const device of this.devices) {
      Object.assign(device, { isFull: false, tunnels: 0 });
      device.setOnline(true);
    }
    await this.time.pass(30 * minute);
    // Only what a device has kept counts.
    for (const device of this.devices) device.restart(...device.windows);
    // Signing in sends what waits. Only then has the server everything that the others need.
    await this.signInEverywhere();
    const waiting = this.devices.flatMap(changesStillWaiting);
    await this.signInEverywhere();
    return [...waiting, ...disagreements(this)];
  }

  end(): void {
    for (const device of this.devices) device.end();
  }

  private async addDevice(name: string, windows: number): Promise<void> {
    const clock = new SimulatedClock(this.time, this.dice.below(4 * hour) - 2 * hour);
    const device = await SimulatedDevice.make(name, windows, clock, this.line, this.dice);
    this.devices.push(device);
    void device.windows[0]?.session.acceptSessionToken(this.tokenOf(this.learners[0]));
    await this.time.pass(2000);
  }

  private async signInEverywhere(): Promise<void> {
    for (const learner of this.learners) {
      for (const device of this.devices) {
        const window = known(device.windows[0]);
        void window.session.acceptSessionToken(this.tokenOf(learner));
        await this.time.pass(minute);
        for (const work of Object.values<Work>(allWork)) {
          void work.finish?.({ world: this, device, window });
          void work.letGo?.({ world: this, device, window });
        }
        await this.time.pass(minute);
        void window.engine?.syncNow();
        await this.time.pass(minute);
      }
    }
  }
}

async function serverWithWorld() {
  const routes = createServer();
  const found: World[] = [];
  routes.get('/simulation', (context) => {
    found.push(context.get('world'));
    return context.json({});
  });
  await routes.request('/simulation');
  return { routes, server: known(found[0]) };
}

function learnerWithCards(server: World, email: string): Learner {
  const learner = known(server.learnerByEmail(email));
  // Whatever they studied before.
  for (const part of ['study', 'assessments']) delete learner.parts[part];
  const study = new Study(server, learner);
  for (let wordId = 1; wordId <= 12; wordId++) {
    const identity = { wordId, direction: 'jp_to_en' };
    study.put('wordCards', `${wordId}:jp_to_en`, newCard(identity, 'lesson'));
  }
  return learner;
}

function known<T>(value: T | undefined): T {
  if (value === undefined) throw new Error('This should be known.');
  return value;
}
