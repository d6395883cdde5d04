import { expect, onTestFinished, test, vi } from 'vitest';

import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { TestLearner } from '../../../core/account/test-learner';
import { syncStatus } from '../../../core/data/sync/providers';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import { waitingIn } from '../../../core/data/sync/sync-status';
import { ignoreData } from '../../../core/network/client';
import { utcDayWindow } from '../../../core/records/utc-day';
import { evaluateCelebrations } from './celebrations';
import { homeControllerProvider } from './home-controller';
import { homeFlagsOf } from './home-flags';
import {
  asOfDay,
  continueRouteOf,
  HomeFigure,
  homeSummaryJson,
  isEmptySummary,
  readHomeSummary,
} from './home-summary';
import { streakWith } from './own-streak';

test.each([null, [], 'x', {}, { progress: 3, stats: [] }])('%j is an empty summary', (data) => {
  expect(isEmptySummary(readHomeSummary(data))).toBe(true);
});

test('what is damaged does not cost the rest', () => {
  const { progress, reviews, stats, classroom, learn } = readHomeSummary({
    progress: { xp: 150.7, dailyGoal: '5' },
    reviews: { newReady: null, nextCard: { word: '犬' } },
    stats: { levelStats: [{ level: 'N3' }, 7, { level: 'n5' }, { level: 'N5', total: 10 }] },
    classroom: { teaching: 2, student: { className: 'A' } },
    learn: {
      continue: { activeNode: { type: 'test_out', ref: 'u3' }, track: { progressPct: 140 } },
    },
  });
  expect(progress).toMatchObject({ xp: 150, dailyGoal: 0, today: { date: '' } });
  expect(reviews).toMatchObject({ newReady: null, nextCard: { reading: '犬' } });
  expect(stats?.levelStats.map(({ level }) => level)).toEqual(['n5', 'n3']);
  expect(classroom).toMatchObject({ teaching: 2, student: null });
  expect(learn?.resume?.trackProgressPct).toBe(100);
  expect(continueRouteOf(learn?.resume)).toBe('/learn');
});

test('what this device keeps reads as what the server has sent', async () => {
  const { container } = await atHome();
  const { summary } = container.read(homeControllerProvider);
  const kept: unknown = JSON.parse(JSON.stringify(homeSummaryJson(summary ?? expect.fail())));
  expect(readHomeSummary(kept)).toEqual(summary);
});

const summaryWith = (progress: object, rest = {}) => readHomeSummary({ progress, ...rest });
const today = { date: '2026-03-07', wordsCollected: 10 };

test('what was done yesterday does not count today', () => {
  const summary = summaryWith({ dailyGoal: 10, today });
  expect(homeFlagsOf(summary).goalComplete).toBe(true);
  const tomorrow = Date.parse('2026-03-08T00:00Z');
  expect(homeFlagsOf(asOfDay(summary, tomorrow)).goalComplete).toBe(false);
  // There are new words to claim by then.
  const claimed = summaryWith({ today }, { dailyClaim: { remaining: 0 } });
  expect(asOfDay(claimed, tomorrow).dailyClaim).toBeNull();
});

test.each([
  ['went on each day', { xpEarned: 4 }, 5, [1, 2], [7, 1]],
  ['went on the same evening', { xpEarned: 0 }, 5, [0, 1], [7, 1]],
  ['has yet to study today', { xpEarned: 4 }, 5, [1], [6, 0]],
  ['has missed a day', { xpEarned: 4 }, 5, [2], null],
  ['has missed a day, and had a spare one', { xpEarned: 4, freezes: 1 }, 5, [2], [6, 0]],
  ['begins anew', { xpEarned: 0 }, 0, [1, 2], [2, 0]],
  ['begins anew, and has spare days', { xpEarned: 0, freezes: 2 }, 0, [2], [1, 2]],
])('the streak of who %s without a connection', (_, told, currentStreak, days, now) => {
  const { xpEarned, freezes = 0 }: { xpEarned: number; freezes?: number } = told;
  const { progress } = summaryWith({
    freezes,
    streak: { currentStreak, longestStreak: 6 },
    today: { date: '2026-03-07', xpEarned },
  });
  if (!progress) return expect.fail();
  vi.stubEnv('TZ', 'Asia/Jakarta'); // where the days of the server begin in the morning
  onTestFinished(() => void vi.unstubAllEnvs());
  const dayAfter = (count: number) => Date.parse('2026-03-07') + count * 86_400_000;
  const own = streakWith(new Set(days.map(dayAfter)), dayAfter(2), progress);
  if (now === null) return expect(own).toBeNull();
  const [current = 0, spare] = now;
  expect(own).toMatchObject({
    streak: { currentStreak: current, longestStreak: Math.max(6, current) },
    freezes: spare,
  });
});

/** A learner whose home page has its figures, and whose sign-in has told the server everything. */
async function atHome(): Promise<TestLearner> {
  const learner = await TestLearner.begin();
  await learner.signIn();
  const { container } = learner;
  container.listen(homeControllerProvider, () => {});
  await learner.settle();
  const isAtRest = () => {
    const { summary, refreshing } = container.read(homeControllerProvider);
    return summary !== null && !refreshing && waitingIn(container.read(syncStatus)) === 0;
  };
  await expect.poll(isAtRest).toBe(true);
  return learner;
}

test('a new day is asked for when it has begun for the server too', async () => {
  const learner = await atHome();
  const { clock } = learner.device;
  const asked = async () => (await learner.device.received('/api/user/home')).length;
  const before = await asked();
  const now = learner.container.read(apiClientProvider).serverNow(); // ahead where the test is slow
  await clock.pass(utcDayWindow(now).end - now);
  expect(await asked()).toBe(before);
  // Home asks by the time of its last answer, which a slow test has left behind.
  await expect.poll(() => clock.pass(10_000).then(asked)).toBe(before + 1);
});

test('the goal is that of the first answers, given on top of the page', async () => {
  const { container } = await atHome();
  const dailyGoal = () => container.read(homeControllerProvider).summary?.progress?.dailyGoal;
  expect(dailyGoal()).toBe(5);
  const api = container.read(apiClientProvider);
  await api.postJson('/api/user/onboarding', ignoreData, { goal: 'jlpt' });
  await container.control(sessionProvider).refreshAccount();
  await expect.poll(dailyGoal).toBe(10);
});

test('a reply without figures does not cost those that were there', async () => {
  const { container, device } = await atHome();
  const { summary } = container.read(homeControllerProvider);
  const body = { ok: true, data: {} };
  await device.tellServer('faults', { path: '/api/user/home', status: 200, body });
  await container.control(homeControllerProvider).refreshHome();
  expect(container.read(homeControllerProvider)).toMatchObject({
    stale: { is: 'malformed' },
    failure: null,
  });
  expect(container.read(homeControllerProvider).summary).toEqual(summary);
});

test('a store that never answers does not leave home blank for good', async () => {
  const learner = await atHome();
  learner.goTo('none');
  learner.container.read(sentWorkProvider).noteWork();
  learner.container.dispose();
  learner.broken.hasCards = () => new Promise(() => {});
  await learner.open();
  const { container, device } = learner;
  container.listen(homeControllerProvider, () => {});
  const figures = () => {
    const { counting, unknown } = container.read(homeControllerProvider);
    return { counting, unknown };
  };
  expect(figures()).toEqual({ counting: HomeFigure.members, unknown: [] });
  await device.clock.pass(10_000);
  expect(figures()).toEqual({ counting: [], unknown: HomeFigure.members });
});

test('what nobody has celebrated yet waits through the next load', async () => {
  const { container, device } = await atHome();
  const data = { progress: { dailyGoal: 1, today } };
  const fault = { path: '/api/user/home', status: 200, times: 9, body: { ok: true, data } };
  await device.tellServer('faults', fault);
  const home = container.control(homeControllerProvider);
  for (const _load of [1, 2]) {
    await home.refreshHome();
    expect(home.state.pending).toEqual(['dailyGoal']);
  }
});

const none = { goalCelebratedOn: null, lastSeenLevel: null, lastSeenStreakMilestone: 0 };
const streak = { currentStreak: 14 };
test.each([
  ['the first figures are no news, but a goal is', true, none, ['dailyGoal']],
  [
    'all at once',
    true,
    { ...none, lastSeenLevel: 2, lastSeenStreakMilestone: 7 },
    ['dailyGoal', 'levelUp', 'streakMilestone'],
  ],
  [
    'the first week in a row',
    true,
    { goalCelebratedOn: today.date, lastSeenLevel: 4, lastSeenStreakMilestone: 0 },
    ['streakMilestone'],
  ],
  [
    'celebrations off',
    false,
    { ...none, lastSeenLevel: 2, lastSeenStreakMilestone: 7 },
    ['dailyGoal'],
  ],
  [
    'already celebrated',
    true,
    { goalCelebratedOn: today.date, lastSeenLevel: 4, lastSeenStreakMilestone: 14 },
    [],
  ],
] as const)('celebrations: %s', (_, isWanted, marks, expected) => {
  const summary = summaryWith({ xp: 350, dailyGoal: 10, today, streak });
  const outcome = evaluateCelebrations(isWanted, marks, summary);
  expect(outcome.pending).toEqual(expected);
  expect(evaluateCelebrations(true, outcome.marks, summary).pending).toEqual([]);
});
