import { expect, test } from 'vitest';

import { formatDueIn } from './due-in';

const [second, hour, day] = [1000, 3_600_000, 86_400_000];

test.each([
  [30 * second, '1m', '1m'],
  [hour - second, '59m', '59m'],
  [hour, '1h', '1j'],
  [day - 60 * second, '23h', '23j'],
  [day, '1d', '1h'],
  [7 * day - hour, '6d', '6h'],
  [7 * day, '1w', '1mg'],
  [20 * day, '2w', '2mg'],
])('%d ms are %s, in Indonesian %s', (wait, en, id) =>
  expect(formatDueIn(wait)).toEqual({ en, id }),
);
