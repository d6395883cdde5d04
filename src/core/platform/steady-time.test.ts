import { expect, test } from 'vitest';

import { steadyTime } from './steady-time';

test('a clock that was set back gives no more time', () => {
  let [clock, stopwatch] = [10_000, 5];
  const now = steadyTime(
    () => clock,
    () => stopwatch,
  );
  stopwatch += 1000;
  clock -= 8000;
  expect(now()).toBe(11_000);
  clock += 20_000; // the phone was asleep
  expect(now()).toBe(22_000);
});
