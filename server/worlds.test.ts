import { afterEach, expect, test, vi } from 'vitest';

import { seed } from './shared/learners';
import { Progress } from './study/progress';
import { Worlds } from './worlds';

afterEach(() => vi.useRealTimers());

test.each(['00:00:00', '00:10:00', '12:00:00', '23:59:59'])(
  'who begins at %s has studied on the same days as at any other time',
  (time) => {
    vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(`2026-05-20T${time}Z`) });
    const { world } = new Worlds().named('');
    const learner = world.learnerByEmail(seed.email);
    const streak = learner && new Progress(world, learner).streak;
    expect(streak).toEqual({ current: 54, longest: 54, freezes: 0 });
  },
);
