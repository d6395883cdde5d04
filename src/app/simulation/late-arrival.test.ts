import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { Progress } from '../../../server/shared/progress';
import { SimulatedWorld } from './simulated-world';
import { allWork } from './work/all-work';
import type { Work } from './work/work';

const [minute, day] = [60_000, 86_400_000];

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] }));
afterEach(() => void vi.useRealTimers());

/** A text that waits to be sent by hand is not done. */
const doneAtOnce = Object.entries<Work>(allWork).filter(([, work]) => !work.finish);

test.each(doneAtOnce)(
  'what is done on Friday without a connection counts on Monday, for Friday: %s',
  async (_, work) => {
    const world = await SimulatedWorld.make(1);
    const [device] = world.devices;
    const [learner] = world.learners;
    if (!device?.windows[0]) throw new Error('The learner has no device.');
    world.line.isFaulty = false;
    device.tunnels = 1;
    await world.time.pass(day);
    const scene = { world, device, window: device.windows[0] };
    const made = () => world.done.filter(({ is }) => is === 'made').map(({ mark }) => mark);
    for (let tries = 0; made().length === 0 && tries < 9; tries++) {
      device.setOnline(tries % 2 === 1); // some work needs a line to begin
      void work.do(scene);
      await world.time.pass(minute);
    }
    expect([device.isOnline, made().length]).toEqual([false, 1]);
    expect(work.found(world, learner)).toEqual([]);
    await world.time.pass(3 * day);
    device.setOnline(true);
    await world.time.pass(minute);
    expect(work.found(world, learner)).toEqual(made());
    const { today } = new Progress(world.server, learner);
    expect(today).toMatchObject({ xpEarned: 0, reviewsDone: 0 });
    world.end();
  },
);
