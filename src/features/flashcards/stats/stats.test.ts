import { expect, test } from 'vitest';

import { seed } from '../../../../server/shared/learners';
import { apiClientProvider } from '../../../core/account/api';
import { TestLearner } from '../../../core/account/test-learner';
import type { Reading } from '../../../core/data/reading';
import type { Provider } from '../../../core/state/provider';
import { barShare } from './bar-share';
import { buildHeatmapSummary } from './heatmap';
import { busiestDayOf, weekIndexContaining } from './heatmap-days';
import { masteryFilter, pointDisplayText } from './mastery-points';
import {
  HeatmapDay,
  parseStatsDate,
  readFlashcardStats,
  readSyllabusMastery,
} from './review-statistics';
import { reviewStats, syllabusMastery } from './stats-repository';

const day = 86_400_000;
const monday = Date.UTC(2026, 4, 4);
const days = (...counts: readonly [ago: number, count: number][]) =>
  counts.map(([ago, count]) => new HeatmapDay({ date: monday - ago * day, count }));

test('the calendar ends with the week of today, and is as dark as its busiest day', () => {
  const rows = days([0, 1], [1, 2], [2, 3], [3, 4], [5, 9], [5, 4], [84, 1], [85, 50]);
  const { weeks, ...sums } = buildHeatmapSummary(rows, monday);
  expect(sums).toMatchObject({ totalReviews: 15, activeDays: 6 });
  expect(weeks).toHaveLength(13);
  expect(weeks[0]).toMatchObject({ weekStart: monday - 84 * day, total: 1 });
  expect(weeks[11]?.days.map((cell) => cell?.level)).toEqual([0, 0, 4, 0, 4, 3, 2]);
  expect(weeks[12]?.days.map((cell) => cell?.level ?? null)).toEqual([1, ...Array(6).fill(null)]);
});

test('without reviews the calendar is empty, and on a Sunday it is full', () => {
  const { weeks } = buildHeatmapSummary(days([0, 5]), monday + 6 * day);
  expect(weeks[12]?.days.every(Boolean)).toBe(true);
  expect(buildHeatmapSummary([], monday)).toMatchObject({ totalReviews: 0, activeDays: 0 });
});

test.each([
  [3, days([0, 1], [1, 2], [2, 1], [4, 1])],
  [0, days([1, 2], [2, 1])],
])('a run of %i days ends today', (streak, rows) => {
  expect(buildHeatmapSummary(rows, monday)).toMatchObject({ streak });
});

test('a week opens at its busiest day, the first of equals', () => {
  const { weeks } = buildHeatmapSummary(days([2, 3], [4, 3], [6, 1]), monday);
  expect(weeks.slice(-3).map(busiestDayOf)).toEqual([monday - 14 * day, monday - 4 * day, monday]);
  const dates = [monday - 85 * day, monday - 84 * day, monday - day, monday + 6 * day];
  expect(dates.map((date) => weekIndexContaining(weeks, date))).toEqual([null, 0, 11, 12]);
});

test.each([
  [0, 10, 0],
  [10, 10, 1],
  [1, 100, 0.05],
  [0, 0, 0],
])('of %i beside %i a bar fills %d of its room', (value, most, share) =>
  expect(barShare(value, most, 0.05)).toBe(share),
);

test.each([
  ['vocab:食べる', '食べる'],
  ['grammar:a:b', 'a:b'],
  ['食べる', '食べる'],
  ['vocab:', 'vocab:'],
])('the point %s is shown as %s', (key, shown) => expect(pointDisplayText(key)).toBe(shown));

test.each([
  ['2026-05-04', monday],
  ['2026-05-04T23:30:00+07:00', monday],
  ['2026-05', null],
  ['soon', null],
  ['999999-05-04', null],
  [20_260_504, null],
])('the date %j', (value, date) => expect(parseStatsDate(value)).toBe(date));

test('damaged statistics cost only what is damaged', () => {
  const stats = readFlashcardStats({
    retention: { d7: '87.5' },
    heatmap: [{ date: 'x', count: 1 }, null, { date: '2026-05-04' }],
    intervals: [{ bucket: ' ', count: 1 }],
  });
  expect(stats.retention).toMatchObject({ d7: 87.5, d30: null });
  expect(stats.heatmap).toEqual([new HeatmapDay({ date: monday, count: 0 })]);
  expect([stats.intervals, stats.isEmpty, readFlashcardStats(null).isEmpty]).toEqual([
    [],
    false,
    true,
  ]);
  const points = [
    { pointKey: 'vocab:食べる', pointType: 'Vocab', band: 'mastered' },
    { band: 'x' },
  ];
  expect(readSyllabusMastery({ points }).points).toMatchObject([
    { pointType: 'unknown', band: 'mastered', lastSeenAt: null },
  ]);
});

test('the statistics of a learner with a past, each time from the server', async () => {
  const learner = await TestLearner.begin();
  const { container, device } = learner;
  const known = async <T>(of: Provider<Reading<T>>): Promise<T> => {
    await expect.poll(() => container.read(of).known).toBeTruthy();
    return container.read(of).known?.value ?? expect.fail();
  };
  await learner.signIn(seed.email);
  const { stats, heatmap } = await known(reviewStats);
  expect(heatmap.totalReviews).toBeGreaterThan(500);
  expect(stats.retention.all).toBeGreaterThan(70);
  const profile = await container
    .read(apiClientProvider)
    .getFresh('/api/user/profile/dewi', (data) => data);
  expect(profile).toMatchObject({ value: { learning: { currentStreak: stats.streak } } });
  expect(stats.intervals.some(({ count }) => count > 0)).toBe(true);
  expect(stats.forecast).toHaveLength(30);
  expect((await known(syllabusMastery)).points).toHaveLength(30);

  await container.control(reviewStats).refresh();
  expect(await device.received('/api/flashcard/stats')).toHaveLength(2);

  container.control(masteryFilter).selectMasteryKind('grammar');
  expect(container.read(masteryFilter)).toBe('grammar');
  container.control(masteryFilter).selectMasteryKind('grammar');
  expect(container.read(masteryFilter)).toBeNull();
});
