/*
 * Follows one code of 60 minutes from its issue to its removal. Only `Date` is faked, so the clock
 * stands still until a test moves it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { newLearner } from './learners';
import { World } from './world';

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

test('a code that was used is known as long as it would be good, and then forgotten', () => {
  const world = new World(null);
  const learner = newLearner({ email: 'sari@velunkora.test' });
  world.state.learners.push(learner);
  const used = world.issueCode('reset', learner, 60);
  expect(world.redeem('reset', used)).toBe(learner);

  vi.setSystemTime(Date.now() + 59 * 60_000);
  const open = world.issueCode('reset', learner, 60);
  expect(world.redeemed(used)).toBe(learner);

  // Now exactly 60 minutes have passed, which already counts as ended. Issuing `last` clears the
  // used code, while `open` has 59 minutes left.
  vi.setSystemTime(Date.now() + 60_000);
  const last = world.issueCode('reset', learner, 60);
  expect(Object.keys(world.state.codes)).toEqual([open, last]);
  expect(world.redeem('reset', used)).toBeUndefined();
});
