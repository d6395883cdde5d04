import { expect, test } from 'vitest';

import type { CardSchedule } from '../../../core/data/stores/card-store';
import type { CardRow } from '../../../core/data/tables/schema';
import type { ReviewGrade } from '../../../core/models/flashcards';
import { applyReview } from './apply-review';
import { easeStep } from './ease';
import { fsrsInterval, fsrsStep } from './fsrs';
import { reviewFuzzFactor } from './fuzz';
import { assembleReviewQueue } from './review-queue';
import {
  defaultSchedulerConfig as config,
  FsrsParams,
  readSchedulerConfig,
} from './scheduler-config';

const now = Date.UTC(2026, 4, 1, 12);
const minute = 60_000;
const day = 86_400_000;
const byEase = config.copy({ algorithm: 'ease' });

const fresh: CardSchedule = {
  state: 'new_',
  stepIndex: 0,
  due: now,
  intervalDays: 0,
  easeFactor: 2.5,
  reps: 0,
  lapses: 0,
  stability: null,
  difficulty: null,
  lastReviewAt: null,
};
const inReview: CardSchedule = {
  ...fresh,
  state: 'review',
  intervalDays: 3,
  reps: 1,
  stability: 3.1262,
  difficulty: 5.31458,
  lastReviewAt: now - 3 * day,
};

const memory = { ...inReview, intervalDays: 3 };
test.each([
  ['again', null, 0.4072, 7.2102, 1],
  ['hard', null, 1.1829, 6.50855, 1],
  ['good', null, 3.1262, 5.31458, 3],
  ['easy', null, 15.4722, 3.28286, 15],
  ['again', memory, 1.0624, 7.39493, 1],
  ['hard', memory, 4.75107, 6.35475, 5],
  ['good', memory, 11.38844, 5.31458, 11],
  ['easy', memory, 31.92585, 4.2744, 32],
] as const)('%s after %j is kept for %f days', (grade, before, stability, difficulty, days) => {
  const update = fsrsStep(before ?? { ...memory, difficulty: null }, grade, config.fsrsParams, 3);
  expect(update.stability).toBeCloseTo(stability, 4);
  expect(update.difficulty).toBeCloseTo(difficulty, 4);
  expect(update.intervalDays).toBe(days);
});

test.each([
  [0.9, 3.1262, 3],
  [0.8, 3.1262, 7],
  [0.95, 3.1262, 1],
  [0.9, 0, 1],
  [0.9, 90_000, 36_500],
])('with a retention of %f a stability of %f gives %i days', (retention, stability, days) => {
  const params = new FsrsParams({ requestRetention: retention, maximumIntervalDays: 36_500.9 });
  expect(fsrsInterval(params, stability)).toBe(days);
});

test('a memory stays within its bounds, and a clock set back counts as no time', () => {
  let update = fsrsStep(memory, 'good', config.fsrsParams, -5);
  expect(update.stability).toBeCloseTo(memory.stability ?? 0, 4);
  for (let lapse = 0; lapse < 50; lapse++) {
    update = fsrsStep({ ...memory, ...update }, 'again', config.fsrsParams, 0);
  }
  expect(update.difficulty).toBeLessThanOrEqual(10);
  expect(update.stability).toBeGreaterThanOrEqual(0.1);
});

test.each([
  [{ easeFactor: 1.35 }, 'again', 1, 1.3],
  [{ easeFactor: 1.3, reps: 2 }, 'hard', 4, 1.3],
  [{ reps: 0, intervalDays: 99 }, 'good', 1, 2.5],
  [{ reps: 1, intervalDays: 99 }, 'easy', 6, 2.6],
  [{ reps: 2, intervalDays: 6 }, 'easy', 15, 2.6],
] as const)('by ease, %j graded %s returns after %i days', (card, grade, days, ease) => {
  const update = easeStep({ ...memory, ...card }, grade);
  expect(update.intervalDays).toBe(days);
  expect(update.easeFactor).toBeCloseTo(ease, 9);
});

const learning = { ...fresh, state: 'learning', stepIndex: 1, stability: 3.1262 } as const;
const forgotten = { ...inReview, state: 'relearning', lapses: 1, reps: 0 } as const;
const transitions: readonly [string, CardSchedule, ReviewGrade, Partial<CardSchedule>][] = [
  ['new', fresh, 'again', { state: 'learning', stepIndex: 0, due: now + minute, reps: 0 }],
  ['new', fresh, 'hard', { state: 'learning', stepIndex: 0, due: now + minute }],
  ['new', fresh, 'good', { state: 'learning', stepIndex: 1, intervalDays: 10 / 1440, reps: 0 }],
  ['new', fresh, 'easy', { state: 'review', reps: 1, intervalDays: 15, due: now + 15 * day }],
  ['learning', learning, 'again', { state: 'learning', stepIndex: 0, due: now + minute }],
  ['learning', learning, 'hard', { state: 'learning', stepIndex: 1, due: now + 10 * minute }],
  ['learning', learning, 'good', { state: 'review', reps: 1, intervalDays: 3 }],
  ['review', inReview, 'good', { state: 'review', reps: 2, intervalDays: 11, easeFactor: 2.5 }],
  [
    'review',
    { ...inReview, lapses: 7 },
    'again',
    { state: 'relearning', reps: 0, lapses: 8, intervalDays: 3, due: now + 10 * minute },
  ],
  ['relearning', forgotten, 'again', { state: 'relearning', lapses: 1, due: now + 10 * minute }],
  ['relearning', forgotten, 'hard', { state: 'relearning', stepIndex: 0, intervalDays: 3 }],
  ['relearning', forgotten, 'good', { state: 'review', reps: 1, intervalDays: 3 }],
];
test.each(transitions)('a %s card %j graded %s', (_, card, grade, expected) => {
  const { schedule } = applyReview(card, config, grade, now);
  expect(schedule).toMatchObject({ ...expected, lastReviewAt: now });
});

test.each([
  [fresh, 'good', { state: 'learning', stability: null, difficulty: null }],
  [{ ...fresh, state: 'learning', stepIndex: 7 }, 'good', { state: 'review', intervalDays: 1 }],
  [fresh, 'easy', { state: 'review', intervalDays: 4 }],
  [{ ...forgotten, intervalDays: 7 }, 'good', { intervalDays: 4 }],
  [{ ...forgotten, intervalDays: 0.5 }, 'easy', { intervalDays: 1 }],
] as const)('by ease, %j graded %s', (card, grade, expected) => {
  expect(applyReview(card, byEase, grade, now).schedule).toMatchObject(expected);
});

test('long intervals are spread by the name of the card, and never beyond the limit', () => {
  expect(reviewFuzzFactor('abc')).toBeCloseTo(0.96027, 5);
  expect(reviewFuzzFactor('kana:あ')).not.toBe(reviewFuzzFactor('kana:い'));
  const graded = (limit: number) =>
    applyReview(inReview, config.copy({ maxIntervalDays: limit }), 'easy', now, 'word:7:jp_to_en');
  expect(Math.abs(graded(36_500).schedule.intervalDays - 32)).toBeLessThanOrEqual(2);
  expect(graded(30).schedule.intervalDays).toBeLessThanOrEqual(30);
});

test.each([
  ['the eighth lapse', { ...inReview, lapses: 7 }, 'again', { leech: true, mastered: false }],
  ['the ninth lapse', { ...inReview, lapses: 8 }, 'again', { leech: false, mastered: false }],
  ['the sixteenth lapse', { ...inReview, lapses: 15 }, 'again', { leech: true, mastered: false }],
  ['the seventh lapse', { ...inReview, lapses: 6 }, 'again', { leech: false, mastered: false }],
  ['32 days', inReview, 'easy', { leech: false, mastered: true }],
  ['11 days', inReview, 'good', { leech: false, mastered: false }],
] as const)('%s', (_, card, grade, expected) => {
  expect(applyReview(card, config, grade, now)).toMatchObject(expected);
});

test.each([
  [undefined, {}],
  [[], {}],
  [{ algorithm: ' fsrs ' }, {}],
  [{ learningStepsMinutes: ['x', null] }, {}],
  [{ learningStepsMinutes: [5, '15', 2.9] }, { learningStepsMinutes: [5, 15, 2] }],
  [{ leechThreshold: '6' }, { leechThreshold: 6 }],
  [{ leechThreshold: 'six' }, {}],
  [{ fsrsParams: { requestRetention: 'NaN' } }, {}],
])('settings %j', (json, changes) => {
  expect(readSchedulerConfig(json)).toEqual(config.copy(changes));
  expect(readSchedulerConfig(JSON.parse(JSON.stringify(config)))).toEqual(config);
});

const cards = (prefix: string, count: number, state: CardSchedule['state']) =>
  Array.from(
    { length: count },
    (_, index) => ({ entityKey: `${prefix}${index + 1}`, state, collectedAt: index }) as CardRow,
  );
const keys = (queue: readonly CardRow[]) => queue.map(({ entityKey }) => entityKey).join(' ');

test('the queue mixes new cards in, and stops at sixty', () => {
  const steps = cards('L', 6, 'learning');
  const reviews = cards('R', 4, 'review');
  const unseen = cards('N', 3, 'new_');
  const all = [...unseen.toReversed(), ...reviews, ...steps];
  expect(keys(assembleReviewQueue(all, 3))).toBe('L1 L2 L3 L4 N1 L5 L6 R1 R2 N2 R3 R4 N3');
  expect(keys(assembleReviewQueue(all, -1))).toBe('L1 L2 L3 L4 L5 L6 R1 R2 R3 R4');
  expect(keys(assembleReviewQueue(unseen, 2))).toBe('N1 N2');
  const full = assembleReviewQueue([...cards('R', 100, 'review'), ...cards('N', 50, 'new_')], 50);
  expect(full.filter(({ state }) => state === 'new_')).toHaveLength(12);
  expect(full).toHaveLength(60);
});
