import { expect, onTestFinished, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../account/test-device';
import { TestLearner } from '../account/test-learner';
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
  await expect.poll(() => locks.map(({ isOn }) => isOn)).toEqual([false, true]);
  awake.release();
  await expect.poll(() => locks.some(({ isOn }) => isOn)).toBe(false);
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

test('it stays on wherever something is asked, not before, and not for who has fallen asleep', async () => {
  let locks = 0; // however often one takes the place of another
  const release = async () => {
    locks--;
  };
  const request = async () => {
    locks++;
    return { release };
  };
  Object.defineProperty(navigator, 'wakeLock', { value: { request }, configurable: true });
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'wakeLock'));
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/challenge');
  expect(locks).toBe(0);
  await screen.press(/Open to anyone/);
  await screen.see('Question 1 of 10');
  await expect.poll(() => locks).toBe(1);
  await screen.pass(9 * 60_000);
  expect(locks).toBe(1);
  await screen.pass(2 * 60_000);
  await expect.poll(() => locks).toBe(0);
  await screen.key('a');
  await expect.poll(() => locks).toBe(1);
});
