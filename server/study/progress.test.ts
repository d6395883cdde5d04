import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { newLearner } from '../shared/learners';
import { World } from '../shared/world';
import { Progress } from './progress';

const day = 86_400_000;
const noon = Date.parse('2026-05-20T12:00:00Z');

let progress: Progress;
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: noon });
  progress = new Progress(new World(null), newLearner({ email: 'sari@velunkora.test' }));
});
afterEach(() => vi.useRealTimers());

/** Studies on each day that has an x. The last one is today. */
const live = (days: string) => {
  for (const [index, mark] of Array.from(days).entries()) {
    if (mark === 'x') progress.report({ xpEarned: 1 }, noon - (days.length - 1 - index) * day);
  }
};

test.each([
  ['xxx', { current: 3, longest: 3, freezes: 0 }],
  ['xxx-', { current: 3, longest: 3 }], // today is not over yet
  ['xxx--', { current: 0, longest: 3 }],
  ['xxx-x', { current: 1, longest: 3 }],
  ['xxxxxxx', { current: 7, freezes: 1 }],
  ['xxxxxxx-x', { current: 8, freezes: 0 }],
  ['xxxxxxx--', { current: 7, freezes: 0 }], // the spare day has gone, and today there is none
  ['xxxxxxx--x', { current: 1, longest: 7, freezes: 1 }],
])('after %s the streak is %o', (days, streak) => {
  live(days);
  expect(progress.streak).toMatchObject(streak);
});

test('an answer that arrives late counts for its own day', () => {
  live('xxx-x');
  progress.report({ xpEarned: 1 }, noon - day);
  expect(progress.streak.current).toBe(5);
});

test('the day ends at midnight in UTC, and its goal pays once', () => {
  progress.report({ xpEarned: 19, reviewsDone: 19 }, Date.parse('2026-05-19T23:59:59Z'));
  progress.report({ xpEarned: 19, reviewsDone: 19 });
  expect(progress.today).toMatchObject({ date: '2026-05-20', xpEarned: 19, reviewsDone: 19 });
  progress.report({ xpEarned: 1 });
  progress.report({ xpEarned: 1 });
  expect([progress.today.xpEarned, progress.xp]).toEqual([36, 55]);
});

test('drills give no more than 300 XP a day', () => {
  expect([290, 20, 2].map((drillXp) => progress.report({ drillXp }))).toEqual([290, 10, 0]);
  expect(progress.report({ drillXp: 2 }, noon + day)).toBe(2);
});
