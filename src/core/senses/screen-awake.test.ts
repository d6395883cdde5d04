import { expect, test, vi } from 'vitest';

import { ScreenAwake } from './screen-awake';

test('the screen stays on until the last one lets go, also after the browser let go', async () => {
  const locks: { isOn: boolean }[] = [];
  const awake = new ScreenAwake(async () => {
    const lock = { isOn: true };
    locks.push(lock);
    return { release: async () => void (lock.isOn = false) };
  });
  awake.release();
  awake.hold();
  awake.hold();
  awake.release();
  awake.renew();
  await vi.waitFor(() => expect(locks.map(({ isOn }) => isOn)).toEqual([false, true]));
  awake.release();
  await vi.waitFor(() => expect(locks.some(({ isOn }) => isOn)).toBe(false));
  awake.renew();
  expect(locks).toHaveLength(2);
});

test('a device that cannot keep it on goes on as it is', () => {
  const awake = new ScreenAwake(() => {
    throw new TypeError('no wake lock');
  });
  expect(() => awake.hold()).not.toThrow();
  expect(() => awake.release()).not.toThrow();
});
