/*
 * Checks the arrow head of a level line: the tip first, then the two back corners, rounding
 * allowed.
 */
import { expect, test } from 'vitest';

import { arrowHead } from './diagram-shape';

test('an arrow points where its line goes', () => {
  const line = [
    [0, 0],
    [100, 0],
  ] as const;
  const [tipX, tipY, ...back] = arrowHead(line).split(/[ ,]/).map(Number);
  expect([tipX, tipY]).toEqual([100, 0]);
  expect(back).toEqual([93.7, 3.04, 93.7, -3.04].map((value) => expect.closeTo(value, 1)));
});
