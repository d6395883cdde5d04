import { expect, test } from 'vitest';

import { MemoryStorage, Prefs } from '../platform/prefs';
import { ChoiceOrder } from './choice-order';

test('what is chosen later on a device has a later time, in every window and whatever the clock says', () => {
  const prefs = new Prefs(new MemoryStorage());
  let now = 5000;
  const [one, other] = [0, 1].map(
    () => new ChoiceOrder(prefs, { now: () => now, after: () => () => {} }),
  );
  const first = one?.mark({ theme: 'dark' });
  now = 10;
  expect([first, other?.mark({ theme: 'light' }), one?.mark({})]).toEqual([
    { theme: 'dark', chosenOn: first?.chosenOn, chosenAt: { theme: 5001 } },
    { theme: 'light', chosenOn: first?.chosenOn, chosenAt: { theme: 5002 } },
    { chosenOn: first?.chosenOn, chosenAt: {} },
  ]);
});
