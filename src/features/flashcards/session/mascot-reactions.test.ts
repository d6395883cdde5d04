import { expect, test } from 'vitest';

import { reactionTo } from './mascot-reactions';

test.each([
  ['good', 0, 'winCorrect'],
  ['again', 4, 'loseWrong'],
  ['again', 5, 'loseStreakBroken'],
] as const)('%s after %d right answers looks like %s', (grade, streak, state) => {
  expect(reactionTo(grade, streak)).toBe(state);
});
