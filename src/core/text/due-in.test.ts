import { expect, test } from 'vitest';

import { formatDueIn } from './due-in';

const [second, hour, day] = [1000, 3_600_000, 86_400_000];

test.each([
  [30 * second, '1m'],
  [hour - second, '59m'],
  [hour, '1h'],
  [day - 60 * second, '23h'],
  [day, '1d'],
  [7 * day - hour, '6d'],
  [7 * day, '1w'],
  [20 * day, '2w'],
])('%d ms are %s', (wait, text) => expect(formatDueIn(wait)).toBe(text));
