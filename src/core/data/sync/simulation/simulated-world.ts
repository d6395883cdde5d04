import { createServer } from '../../../../../server/app';
import { newCard } from '../../../../../server/shared/cards';
import { seed as seededLearner } from '../../../../../server/shared/learners';
import { Study } from '../../../../../server/shared/study';
import { issueToken } from '../../../../../server/shared/tokens';
import type { Learner, World } from '../../../../../server/shared/world';
import { WritingStanding } from '../../../../../server/shared/writing-standing';
import { isoText } from '../../../records/time';
import type { CardRow } from '../../tables/schema';
import { changesStillWaiting, disagreements } from './agreement';
import { Dice } from './dice';
import { happenings } from './happenings';
import { SimulatedDevice } from './simulated-device';
import { SimulatedLine } from './simulated-line';
import { SimulatedClock, SimulatedTime } from './simulated-time';

/** Something that a learner has done, and the server must know of once. */
export interface Done {
  readonly id: string;
  readonly learnerId: string;
  /** How it is found on the server. */
  readonly mark: string;
  /** For a review: the card as it was. */
  readonly before?: CardRow;
  /** A window may end, or the disk be full, before the learner has seen that it is saved or undone. */
  is: 'unsure' | 'made' | 'undone';
}

const [minute, hour] = [60_000, 3_600_000];

/** Two learners, their devices and the server. A seed decides everything that happens. */
export class SimulatedWorld {
  readonly trace: string[] = [];
  /** By the ids of the changes. */
  readonly done = new Map<string, Done>();
  readonly devices: SimulatedDevice[] = [];

  private constructor(
    readonly dice: Dice,
    readonly time: SimulatedTime,
    readonly line: SimulatedLine,
    private readonly server: World,
    readonly learners: readonly [Learner, Learner],
  ) {}

  static async make(seed: number): Promise<SimulatedWorld> {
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

  writingOf = (learner: Learner): WritingStanding => new WritingStanding(this.server, learner);

  tokenOf = (learner: Learner): string => issueToken(this.server, learner);

  /** As when a password is changed: whatever was signed in is so no more. */
  endTokens(learner: Learner): void {
    learner.tokenNumber++;
  }

  /** Every event can make one change. */
  begin(change: Pick<Done, 'learnerId' | 'before'> & { readonly mark?: string }): Done {
    const id = `change-${this.trace.length}`;
    const done: Done = { mark: id, ...change, id, is: 'unsure' };
    this.done.set(id, done);
    return done;
  }

  async live(events: number): Promise<void> {
    for (let event = 0; event < events; event++) {
      const device = this.dice.pick(this.devices) as SimulatedDevice;
      const at = this.dice.below(device.windows.length);
      const name = this.dice.weighted(happenings);
      this.trace.push(`${isoText(this.time.now)} ${device.name} ${at} ${name}`);
      const window = known(device.windows[at]);
      // What a full disk refuses, the learner is told.
      Promise.resolve(happenings[name].happen(this, device, window)).catch(() => {});
      const isBreak = this.dice.chance(0.05);
      await this.time.pass(this.dice.below(isBreak ? 2 * hour : 1000));
    }
  }

  /** The storms are over, and everybody signs in everywhere. Gives what is wrong then. */
  async faults(): Promise<readonly string[]> {
    Object.assign(this.line, { isFaulty: false, isMaintenance: false });
    for (const device of this.devices) {
      device.isFull = false;
      device.setOnline(true);
    }
    await this.time.pass(30 * minute);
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
      for (const { windows } of this.devices) {
        const [window] = windows;
        void window?.session.acceptSessionToken(this.tokenOf(learner));
        await this.time.pass(minute);
        void window?.engine?.syncNow();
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
  delete learner.parts.study;
  delete learner.parts.writing;
  const study = new Study(server, learner);
  for (let wordId = 1; wordId <= 8; wordId++) {
    const identity = { wordId, direction: 'jp_to_en' };
    study.put('wordCards', `${wordId}:jp_to_en`, newCard(identity, 'lesson'));
  }
  return learner;
}

function known<T>(value: T | undefined): T {
  if (value === undefined) throw new Error('This should be known.');
  return value;
}
