import { expect, test } from 'vitest';

import { splitGlosses } from './glosses';

const long = 'x'.repeat(61);
test.each([
  [[], '', []],
  [['', 'eat'], '', []],
  [[' eat ', 'consume', 'Eat'], 'eat', ['consume']],
  [['a', 'b', 'c', 'd'], 'a', ['b', 'c']],
  [['eat', long, 'short'], 'eat', ['short']],
  [
    ['eat', 'x'.repeat(30), 'y'.repeat(29), 'y'.repeat(28)],
    'eat',
    ['x'.repeat(30), 'y'.repeat(28)],
  ],
])('of %j, %j comes first', (texts, headline, others) => {
  expect(splitGlosses(texts)).toEqual({ headline, others });
});
