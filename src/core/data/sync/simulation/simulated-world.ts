import { createServer } from '../../../../../server/app';
import { newCard } from '../../../../../server/collection';
import { seed as seededLearner } from '../../../../../server/learners';
import { Study } from '../../../../../server/study';
import { issueToken } from '../../../../../server/tokens';
import type { World } from '../../../../../server/world';
import { isoText } from '../../../records/time';
import type { CardRow } from '../../tables/schema';
import { changesStillWaiting, disagreements } from './agreement';
import { Dice } from './dice';
import { happenings } from './happenings';
import { SimulatedDevice, type SimulatedLearner } from './simulated-device';
import { SimulatedLine } from './simulated-line';
import { SimulatedClock, SimulatedTime } from './simulated-time';

/** Something that a learner has done, and the server must know of once. */
export interface Done {
  readonly learner: SimulatedLearner;
  /** How it is found on the server. */
  readonly mark: string;
  /** For a review: the card as it was. */
  readonly before?: CardRow;
}

const minute = 60_000;

/** Two learners, their devices and the server. A seed decides everything that happens. */
export class SimulatedWorld {
  readonly trace: string[] = [];
  /** By the ids of the changes. */
  readonly done = new Map<string, Done>();

  private constructor(
    readonly dice: Dice,
    readonly time: SimulatedTime,
    readonly line: SimulatedLine,
    readonly studyOf: (learner: SimulatedLearner) => Study,
    readonly learners: readonly [SimulatedLearner, SimulatedLearner],
    readonly devices: readonly [SimulatedDevice, ...SimulatedDevice[]],
  ) {}

  static async make(seed: number): Promise<SimulatedWorld> {
    const [dice, time] = [new Dice(seed), new SimulatedTime()];
    await time.pass(0);
    const { routes, server } = await serverWithWorld();
    const line = new SimulatedLine(routes, time, dice);
    const emails = [seededLearner.email, 'budi@velunkora.test'] as const;
    const learners = [
      learnerWithCards(server, emails[0]),
      learnerWithCards(server, emails[1]),
    ] as const;
    const device = async (name: string) => {
      const clock = new SimulatedClock(time, dice.below(4 * 60 * minute) - 120 * minute);
      const made = await SimulatedDevice.make(name, clock, line);
      await made.signIn(learners[0]);
      return made;
    };
    const devices = [
      await device('phone'),
      await device('tablet'),
      await device('laptop'),
    ] as const;
    const studyOf = ({ id }: SimulatedLearner) => new Study(server, known(server.learnerById(id)));
    return new SimulatedWorld(dice, time, line, studyOf, learners, devices);
  }

  async live(events: number): Promise<void> {
    for (let event = 0; event < events; event++) {
      const device = this.dice.pick(this.devices);
      const name = this.dice.weighted(happenings);
      this.trace.push(`${isoText(this.time.now)} ${device.name} ${name}`);
      await happenings[name].happen(this, device);
      const isBreak = this.dice.chance(0.05);
      await this.time.pass(this.dice.below(isBreak ? 120 * minute : 1000));
    }
  }

  /** The storms are over, and everybody signs in everywhere. Gives what is wrong then. */
  async faults(): Promise<readonly string[]> {
    Object.assign(this.line, { isFaulty: false, isMaintenance: false });
    for (const device of this.devices) device.setOnline(true);
    await this.time.pass(30 * minute);
    // Signing in sends what waits. Only then has the server everything that the others need.
    await this.signInEverywhere(() => {});
    const waiting = this.devices.flatMap(changesStillWaiting);
    await this.signInEverywhere(({ app }) => void app.engine?.syncNow());
    return [...waiting, ...disagreements(this)];
  }

  end(): void {
    for (const { app, db } of this.devices) {
      app.end();
      db.close();
    }
  }

  private async signInEverywhere(then: (device: SimulatedDevice) => void): Promise<void> {
    for (const learner of this.learners) {
      for (const device of this.devices) {
        await device.signIn(learner);
        then(device);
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

function learnerWithCards(server: World, email: string): SimulatedLearner {
  const learner = known(server.learnerByEmail(email));
  delete learner.parts.study; // whatever they studied before
  const study = new Study(server, learner);
  for (let wordId = 1; wordId <= 8; wordId++) {
    const identity = { wordId, direction: 'jp_to_en' };
    study.put('wordCards', `${wordId}:jp_to_en`, newCard(identity, 'lesson'));
  }
  return { id: learner.id, token: issueToken(server, learner) };
}

function known<T>(value: T | undefined): T {
  if (value === undefined) throw new Error('The server should know this.');
  return value;
}
