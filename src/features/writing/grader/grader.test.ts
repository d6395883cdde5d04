import { expect, test } from 'vitest';

import { strokesOf } from '../../../../scripts/strokes/strokes-of';
import { DrawLevel } from '../data/draw-records';
import {
  frechetDistance,
  normalizeCurve,
  resampleCurve,
  subdivideCurve,
  type Curve,
} from './curve';
import { beginCharacter, gradeStroke } from './stroke-progress';

function begin(character: string, level: DrawLevel = 'guided') {
  const { strokes: outlines, medians } = strokesOf(character) ?? { strokes: [], medians: [] };
  return { medians, progress: beginCharacter(character, { outlines, medians }, level) };
}

const moved = (curve: Curve, by: number): Curve => curve.map(([x, y]) => [x + by, y]);
/** A hand that shakes by some units. */
const shaky = (curve: Curve): Curve =>
  curve.map(([x, y], index) => [x + 12 * Math.sin(index), y + 12 * Math.cos(3 * index)]);

test.each(DrawLevel.members)('who writes well writes to the end, at level %s', (level) => {
  for (const character of ['一', 'の', '木', '休', 'あ', 'ぱ', '鬱']) {
    const { medians, progress } = begin(character, level);
    const written = medians.reduce((so, median) => gradeStroke(so, shaky(median))[0], progress);
    expect(written).toMatchObject({ isComplete: true, mistakes: 0 });
    expect(gradeStroke(written, medians[0] ?? [])).toEqual([written, 'ignored']);
  }
});

test('strokes out of their order and drawn from their end are mistakes, a dot is none', () => {
  const { medians, progress } = begin('木');
  const [across = [], down = []] = medians;
  expect(
    gradeStroke(progress, [
      [500, 400],
      [500, 400],
    ]),
  ).toEqual([progress, 'ignored']);
  const [missed, verdict] = gradeStroke(progress, down);
  expect(verdict).toBe('refused');
  const [turned, direction] = gradeStroke(missed, across.toReversed());
  expect(direction).toBe('backwards');
  expect(turned).toMatchObject({
    currentIndex: 0,
    mistakes: 2,
    currentMisses: 2,
    openingMisses: 2,
  });
  const [begun] = gradeStroke(turned, across);
  const [missedLater] = gradeStroke(begun, across);
  expect(missedLater).toMatchObject({
    currentIndex: 1,
    mistakes: 3,
    currentMisses: 1,
    openingMisses: 2,
  });
});

test.each([
  ['recall', 3],
  ['blind', 6],
] as const)('at level %s the next stroke is shown after %i misses', (level, misses) => {
  const { medians, progress } = begin('川', level);
  let so = progress;
  for (let miss = 1; miss <= misses; miss++) {
    expect(so.needsHint).toBe(false);
    [so] = gradeStroke(so, medians[0]?.toReversed() ?? []);
  }
  expect(so.needsHint).toBe(true);
  expect(gradeStroke(so, medians[0] ?? [])[0].needsHint).toBe(false);
});

/** 350 units on average for the first stroke from memory, half of that for all others. */
test.each([
  ['guided', 0, 240, 'accepted'],
  ['assisted', 0, 240, 'accepted'],
  ['assisted', 0, 260, 'refused'],
  ['guided', 1, 200, 'accepted'],
  ['guided', 1, 220, 'refused'],
  ['blind', 0, 230, 'refused'],
] as const)('at level %s, stroke %i may be %i units away: %s', (level, index, away, verdict) => {
  const { medians, progress } = begin('川', level);
  const before = progress.copy({ currentIndex: index });
  // To the left, where no later stroke is nearer.
  expect(gradeStroke(before, moved(medians[index] ?? [], -away))[1]).toBe(verdict);
});

test('a stroke that fits a later one better has to fit its own well', () => {
  const { medians, progress } = begin('川');
  const between = moved(medians[0] ?? [], 200);
  expect(gradeStroke(progress, between)[1]).toBe('refused');
  const alone = progress.copy({ strokes: progress.strokes.slice(0, 1) });
  expect(gradeStroke(alone, between)[1]).toBe('accepted');
});

test('a scribble that ends where it began is judged at once', () => {
  const { progress } = begin('の');
  const knot: Curve = Array.from({ length: 400 }, (_, index) => {
    const angle = (index / 399) * 2 * Math.PI;
    return [500 + 300 * Math.sin(angle), 400 + 300 * Math.sin(2 * angle) + 1e-9 * index];
  });
  expect(gradeStroke(progress, knot)[1]).toBe('refused');
});

test('shapes are compared whatever their place, size and number of points', () => {
  const line: Curve = [
    [0, 0],
    [10, 0],
    [290, 0],
  ];
  const even = resampleCurve(line);
  expect(even).toHaveLength(30);
  expect(even[1]?.[0]).toBeCloseTo(10);
  expect(even.at(-2)?.[0]).toBeCloseTo(280);
  const shape = normalizeCurve(line);
  expect(shape[0]?.[0]).toBeCloseTo(-1);
  expect(
    subdivideCurve([
      [0, 0],
      [0.12, 0],
    ]).map(([x]) => x),
  ).toEqual([0, 0.04, 0.08, 0.12]);
  expect(frechetDistance(shape, normalizeCurve(moved(line, 900)))).toBeCloseTo(0);
  // Who goes back on the way needs a longer leash than the farthest point is away.
  const there: Curve = [
    [0, 0],
    [1, 0],
    [2, 0],
  ];
  expect(
    frechetDistance(there, [
      [0, 0],
      [2, 0],
      [0, 0],
      [2, 0],
    ]),
  ).toBe(1);
  expect(frechetDistance(there, [])).toBe(Infinity);
});
