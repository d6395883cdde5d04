import { expect, test } from 'vitest';

import { MemoryStorage } from '../platform/memory-storage';
import { Prefs } from '../platform/prefs';
import { readChoiceId } from './choice-id';
import { ChoiceOrder } from './choice-order';

test('what is chosen later on a device has a later time, in every window and whatever the clock says', () => {
  const prefs = new Prefs(new MemoryStorage());
  let now = 5000;
  const [one, other] = [0, 1].map(
    () => new ChoiceOrder(prefs, { now: () => now, after: () => () => {} }),
  );
  const ids = [one?.idFor({ theme: 'dark' })];
  now = 10;
  ids.push(other?.idFor({ theme: 'light', motion: 'full' }), one?.idFor({}));
  const [first, ...later] = ids.map((id = '') => readChoiceId(id));
  const { device } = first ?? {};
  expect(device).toMatch(/^[-\da-f]{36}$/);
  expect([first, ...later]).toEqual([
    { device, times: { theme: 5001 } },
    { device, times: { theme: 5002, motion: 5002 } },
    { device, times: {} },
  ]);
});
