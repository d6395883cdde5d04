/*
 * Plays each kind of work on a device that loses its connection, lets a weekend pass, and compares
 * the server before and after the line returns. The world starts on a Thursday, so one day of
 * passing makes it Friday and three more make it Monday.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { Progress } from '../../../server/study/progress';
import { SimulatedWorld } from './simulated-world';
import { allWork } from './work/all-work';
import type { Work } from './work/work';

const [minute, day] = [60_000, 86_400_000];

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] }));
afterEach(() => void vi.useRealTimers());

/** A world where it was done once, on a device that has no connection any more. */
async function worldAfter(work: Work, needsLine: boolean) {
  const world = await SimulatedWorld.make(1);
  world.line.isFaulty = false;
  for (const { windows } of world.devices) void windows[0]?.engine?.syncNow();
  await world.time.pass(day);
  for (let tries = 0; tries < 6; tries++) {
    for (const device of world.devices) {
      // With a chance of 1, work that calls mayEnterTunnel goes offline there, before its result
      // can be sent.
      device.tunnels = 1;
      device.setOnline(needsLine);
      const [window] = device.windows;
      // Not awaited: the work may wait for simulated time, which moves only in the pass below.
      if (window) void work.do({ world, device, window });
      await world.time.pass(minute);
      const made = world.done.filter(({ is }) => is === 'made').map(({ mark }) => mark);
      if (made.length > 0) return { world, made };
    }
  }
  world.end();
  return null;
}

/** A text that waits to be sent by hand is not done. */
const doneAtOnce = Object.entries<Work>(allWork).filter(([, work]) => !work.finish);

test.each(doneAtOnce)(
  'what is done on Friday without a connection counts on Monday, for Friday: %s',
  async (_, work) => {
    // Work that cannot begin offline gets a second try in a fresh world.
    const after = (await worldAfter(work, false)) ?? (await worldAfter(work, true));
    if (!after) throw new Error('It was not done.');
    const { world, made } = after;
    const [learner] = world.learners;
    expect(work.found(world, learner)).toEqual([]);
    await world.time.pass(3 * day);
    for (const device of world.devices) device.setOnline(true);
    await world.time.pass(minute);
    expect(work.found(world, learner)).toEqual(made);
    const { today } = new Progress(world.server, learner);
    // Monday's totals stay at zero, as the work belongs to Friday.
    expect(today).toMatchObject({ xpEarned: 0, reviewsDone: 0, wordsCollected: 0 });
    world.end();
  },
);
