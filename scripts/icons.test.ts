import { expect, test } from 'vitest';

import { wholePath } from './icons.ts';

test.each([
  ['M.4.6h.4h.4h.4h.4', 'M0 1h1h0h1h0'], // ends at 2, not at 0
  ['m10.4-5.4 2.4.6-.8 3.6z', 'm10-5 3 0-1 4z'],
  ['M1.5 1q.6.4 1.2.8t1.2 8V4.6', 'M2 1q0 0 1 1t1 8V5'],
  ['m5 5 3.3 3.3zm.4.4l1 1z', 'm5 5 3 3zm0 0l1 1z'], // the second part begins where the first did
])('%s becomes %s', (path, whole) => expect(wholePath(path)).toBe(whole));
