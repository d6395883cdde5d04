import { afterEach, expect, test, vi } from 'vitest';

import { Container } from '../state/container';
import { override } from '../state/provider';
import { clockProvider } from './clock';
import { HeldClock } from './held-clock';
import { touchedWithin } from './touched-within';

afterEach(() => vi.unstubAllGlobals());

test('some time after the last touch nobody is there, until the next one', async () => {
  const page = new EventTarget();
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  const clock = new HeldClock();
  const container = new Container([override(clockProvider, () => clock)]);
  const isTouched = () => container.read(touchedWithin(20_000));
  expect(isTouched()).toBe(true);
  await clock.pass(15_000);
  page.dispatchEvent(new Event('keydown'));
  await clock.pass(19_000);
  expect(isTouched()).toBe(true);
  await clock.pass(1000);
  expect(isTouched()).toBe(false);
  page.dispatchEvent(new Event('pointermove'));
  expect(isTouched()).toBe(true);
  clock.set(0); // it was wrong
  await clock.pass(40_000);
  expect(isTouched()).toBe(false);
});
