import { beforeEach, expect, test } from 'vitest';

import { createServer } from '../../../../server/app';
import { accept, send, type Challenge } from '../../../../server/versus/challenges';
import { Worlds } from '../../../../server/worlds';
import { dewi, TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { hasDraft } from '../../../core/data/draft';
import { ownPrefs } from '../../../core/platform/prefs';
import { begunAnswers, challengesProvider } from './challenges';

const days = 86_400_000;
const worlds = new Worlds();
const { world } = worlds.named('');
const kept = world.shared<{ list: readonly Challenge[] }>('challenges', () => ({ list: [] }));
let learner: TestLearner;

/** Takes up so many more, sent a while ago. The newest stand first. */
function takeUp(age = 0, count = 1): string {
  const me = world.learnerByEmail(dewi)!;
  const terms = { mode: 'speedQuiz', level: 'n5', now: Date.now() - age } as const;
  const taken = Array.from({ length: count }, () => send(world, terms));
  for (const one of taken) accept(world, one, { id: me.id, name: me.displayName });
  return taken[0]!.id;
}

beforeEach(async () => {
  kept.list = [];
  learner = await TestLearner.signedIn(dewi, new TestDevice(createServer(worlds)));
});

test.each([
  ['can still be sent', () => takeUp(), true],
  ['have expired', () => takeUp(8 * days), false],
  ['are of a challenge that is long gone', () => takeUp(31 * days), false],
  [
    'are of one further down the list',
    () => {
      const id = takeUp();
      takeUp(0, 12);
      return id;
    },
    true,
  ],
])('begun answers that %s', async (_, begin, isKept) => {
  const id = begin();
  learner.container.control(begunAnswers(id)).write({ answers: [1], index: 1 });
  learner.container.subscribe(challengesProvider, () => {});
  await expect.poll(() => learner.container.read(challengesProvider).isLoading).toBe(false);
  await learner.settle();
  const own = learner.container.read(ownPrefs);
  expect(hasDraft(own, learner.device.clock.now())).toBe(isKept);
});
