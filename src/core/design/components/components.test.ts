import { expect, test } from 'vitest';

import { chooseSnap, type SheetSnap } from '../overlay/snap';
import { answerOptionStateFor } from './answer-option-state';
import { formatCountdown, isCountdownUrgent, timeLeftOf } from './countdown';
import { readingHang } from './reading-hang';
import { percentOfScoreTotal, scoreBandFor } from './score';
import { tiltForText } from './tilt';

test.each([
  ['b', 'd', false, false, 'idle selected idle idle'],
  ['b', 'd', false, true, 'idle pending idle idle'],
  ['b', 'd', true, false, 'dimmed wrong dimmed missed'],
  ['b', 'b', true, true, 'dimmed correct dimmed dimmed'],
  ['b', null, true, false, 'dimmed selected dimmed dimmed'],
  [null, 'd', true, false, 'dimmed dimmed dimmed missed'],
])(
  'chosen %s, right %s, revealed %s, pending %s: %s',
  (chosen, correct, revealed, pending, expected) => {
    const states = ['a', 'b', 'c', 'd'].map((value) =>
      answerOptionStateFor({ value, chosen, correct, revealed, pending }),
    );
    expect(states.join(' ')).toBe(expected);
  },
);

const low: readonly SheetSnap[] = ['half', 'peek'];

test.each([
  [low, 0.14, 0, null],
  [low, 0.16, 0, 'peek'],
  [low, 0.46, 0, 'half'],
  [low, 0.7, 0.8, 'half'],
  [low, 0.3, 0.8, 'half'],
  [low, 0.3, -0.8, null],
  [low, 0.6, -0.8, 'peek'],
  [low, 0.6, -0.79, 'half'],
  [['full'], 0.5, 0, 'full'],
] as const)('%o, let go at %d with %d, goes to %s', (snaps, position, velocity, expected) => {
  expect(chooseSnap(snaps, position, velocity)).toBe(expected);
});

test.each([
  [59_000, '0:59'],
  [61_999, '1:01'],
  [3_661_000, '1:01:01'],
  [-5000, '0:00'],
  [7_200_000, '2:00:00'],
])('%d ms are shown as %s', (duration, text) => {
  expect(formatCountdown(duration)).toBe(text);
});

test('a countdown is urgent from its last minute to the end', () => {
  const box = { startedAt: 1000, attemptTimeWithGrace: 600_000 };
  expect(isCountdownUrgent(box, 540_999)).toBe(false);
  expect(isCountdownUrgent(box, 541_000)).toBe(true);
  expect(timeLeftOf(box, 700_000)).toBe(0);
});

test('scores round half up and have their bands', () => {
  expect(percentOfScoreTotal(4, 2.5)).toBe(63);
  expect(percentOfScoreTotal(0, 3)).toBeNull();
  expect([100, 90, 89, 70, 69, 50, 49, 0].map(scoreBandFor).join(' ')).toBe(
    'excellent excellent good good fair fair poor poor',
  );
});

test('a seal always leans the same way, and never by more than 5 degrees', () => {
  const glyphs = Array.from('済極秀合格集読無一二三四五六七八九十');
  const degrees = glyphs.map((glyph) => Math.round((tiltForText(glyph) * 180) / Math.PI));
  expect(Math.max(...degrees.map(Math.abs))).toBeLessThanOrEqual(5);
  expect(new Set(degrees).size).toBeGreaterThan(5);
  // 済 is U+6E08, 28168: 8 modulo 11.
  expect(degrees[0]).toBe(3);
});

const man = { text: '男', reading: 'おとこ' };
const no = { text: 'の' };
test.each([
  ['over the kana on both sides', man, no, no, [0.325, 0.325]],
  ['over the only kana, by less than half of it', man, undefined, no, [0, 0.45]],
  ['never over a word with a reading of its own', man, man, { text: '。' }, [0, 0]],
  ['only when it is longer than its word', { text: '家族', reading: 'かぞく' }, no, no, [0, 0]],
])('a reading hangs %s', (_, word, before, after, expected) => {
  const hang = readingHang(word, before, after);
  expect([hang.before, hang.after].map((one) => Math.round(one * 1000) / 1000)).toEqual(expected);
});
