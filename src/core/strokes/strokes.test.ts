import { expect, test } from 'vitest';

import { strokesOf } from '../../../scripts/strokes/strokes-of';
import type { JsonObject } from '../records/json/values';
import { parseStrokePath } from './parse-stroke-path';
import { parseStrokeData } from './parse-strokes';
import { StrokeDataMissing, StrokeSource } from './stroke-source';

test.each([
  ['M 10 20 30 40', 'M 10 20 L 30 40'],
  ['M10,20L30,40Z', 'M 10 20 L 30 40 Z'],
  ['M 1e2 -3.5E-1', 'M 1e2 -3.5E-1'],
  ['M0 0C1 2 3 4 5 6 7 8 9 10 11 12', 'M 0 0 C 1 2 3 4 5 6 C 7 8 9 10 11 12'],
])('the outline %s is written out as %s', (path, written) => {
  expect(parseStrokePath(path)).toBe(written);
});

test.each([
  ['', 'draws nothing.'],
  ['L 1 2', 'draws nothing.'],
  ['10 20', 'starts with a number, not a command.'],
  ['M 1 2 Z 3 4', 'has a number after a close command.'],
  ['m 10 20', 'uses the command "m", which this build does not know.'],
  ['M 10-5 3', 'has "10-5" where a number belongs.'],
  ['M 1.2.3 3', 'has "1.2.3" where a number belongs.'],
  ['M 1 L 2 3', 'has "L" where a number belongs.'],
])('the outline "%s" %s', (path, problem) => {
  expect(() => parseStrokePath(path)).toThrow(`Path "${path}" ${problem}`);
});

const path = 'M0 0L1 1Z';
const median = [
  [0, 0],
  [9, 9, 7],
];

test.each([
  [[], 'Stroke data for 木 is not an object.'],
  [{ strokes: [path] }, 'Stroke data for 木 has no strokes or medians.'],
  [{ strokes: [], medians: [] }, 'Stroke data for 木 has no strokes.'],
  [
    { strokes: [path], medians: [median, median] },
    'Stroke data for 木 has 1 outlines and 2 medians. The matcher indexes one by the other.',
  ],
  [{ strokes: [path], medians: [[[1, 2]]] }, 'A median of 木 has fewer than two points'],
  [{ strokes: [path], medians: [[[1, 2], [3]]] }, 'A median point of 木 is not a pair.'],
])('%j is refused', (entry, problem) => {
  expect(() => parseStrokeData('木', entry)).toThrow(problem);
});

test('each piece is read once; a broken character does not cost the others', async () => {
  const wanted: string[] = [];
  let answer: JsonObject | null = null;
  const source = new StrokeSource((name) => {
    wanted.push(name);
    return Promise.resolve(answer);
  });
  expect(await source.load('木')).toBeNull(); // no connection, so it is asked for again
  answer = { 木: { strokes: [path], medians: [median] }, 朩: { strokes: [] } };
  const [first, second] = await Promise.all([source.load('木'), source.load('木')]);
  expect(first).toBe(second);
  expect(first).toMatchObject({
    character: '木',
    medians: [
      [
        [0, 0],
        [9, 9],
      ],
    ],
  });
  expect(await source.load('朩')).toEqual(new StrokeDataMissing({}));
  expect(await source.load('')).toEqual(new StrokeDataMissing({}));
  expect(wanted).toEqual(['19c', '19c', '0']);
});

test.each([
  ['す', 2],
  ['ね', 2],
  ['の', 1],
  ['休', 6],
  ['鬱', 29],
])('%s has %i strokes, drawn in its square', (character, count) => {
  const strokes = strokesOf(character);
  const { medians } = parseStrokeData(character, strokes);
  expect(medians).toHaveLength(count);
  for (const [x, y] of medians.flat()) {
    expect(x).toBeGreaterThan(0);
    expect(x).toBeLessThan(1024);
    expect(y).toBeGreaterThan(-124);
    expect(y).toBeLessThan(900);
  }
});
