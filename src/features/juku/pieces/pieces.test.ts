import { expect, test } from 'vitest';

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
