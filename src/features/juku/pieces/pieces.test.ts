import { expect, test } from 'vitest';

import { howToJoin } from './how-to-join';
import { assignmentCompletionRatio, targetProgressRatio } from './submission';

test.each([
  ['inProgress', 7, 20, 0.35],
  ['inProgress', 25, 20, 1],
  ['completed', 0, 0, 1],
  ['inProgress', 0, 0, 0],
] as const)(
  '%s with %i of %i fills %d of the bar',
  (state, progressValue, progressTarget, full) => {
    expect(targetProgressRatio({ state, progressValue, progressTarget })).toBe(full);
  },
);

test.each([
  [3, 12, 0.25],
  [3, 0, null],
  [3, null, null],
  [null, 12, null],
])('%s of %s students make %s', (completedCount, totalCount, ratio) => {
  expect(assignmentCompletionRatio({ completedCount, totalCount })).toBe(ratio);
});

test.each([
  ['active', 'KIKU-482', 'Share the code KIKU-482'],
  ['active', '', 'by invite link'],
  ['archived', 'KIKU-482', ''],
] as const)('a class that is %s, with the code "%s": %s', (status, code, told) => {
  const { en } = howToJoin({ status, code });
  expect([en.includes(told), en === '']).toEqual([true, told === '']);
});
