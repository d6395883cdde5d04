/*
 * Checks that the API client answers in the current language and keeps a sound idea of the
 * server's time across restarts. The clock tests feed one time sample to a first window, change
 * the device's clock, and open a second window on the same device, which has to rely on what the
 * first one left there.
 */
import { expect, test } from 'vitest';

import { apiClientProvider } from './api';
import { localeControllerProvider } from './locale';
import { TestDevice } from './test-device';

test('after a change of the language nothing is answered in the old one', async () => {
  const { container } = await new TestDevice().open();
  const client = container.read(apiClientProvider);
  const read = (data: unknown) => JSON.stringify(data);
  const search = () => client.getCached('/api/dictionary/search', read, { q: '猫' });
  expect(`${await search()}`).toContain('"cat"');
  container.control(localeControllerProvider).setUiLocale('id');
  // Same path and query as before, so an answer cached under those alone would still say "cat".
  expect(`${await search()}`).toContain('"kucing"');
});

const day = 86_400_000;

test.each([
  ['still a day behind', -day, 3 * day, -day],
  ['still a day ahead', day, 3 * day, day],
  ['set right after it was ahead', day, day / 2, 0],
])(
  'a start without a connection knows the time on a device whose clock is %s',
  async (_, wrongBy, closedFor, stillWrongBy) => {
    const device = new TestDevice();
    // An HTTP date carries whole seconds; without the rounding the sample would be off by up to
    // 999 ms.
    const now = Math.floor(Date.now() / 1000) * 1000;
    device.clock.set(now + wrongBy);
    const { container } = await device.open();
    const date = new Date(now).toUTCString();
    const at = device.clock.now();
    container.read(apiClientProvider).skew.applyClockSample(date, at, at);

    device.isOnline = false;
    // In the third row the device's clock goes back from now + day to now + day / 2, yet the
    // server's time must come out as now + day / 2.
    device.clock.set(now + closedFor + stillWrongBy);
    const next = await device.open();
    expect(next.container.read(apiClientProvider).serverNow()).toBe(now + closedFor);
  },
);

test('a clock that has lost its battery is not before the last answer of the server', async () => {
  const device = new TestDevice();
  const now = device.clock.now();
  const { container } = await device.open();
  const { skew } = container.read(apiClientProvider);
  skew.applyClockSample(new Date(now).toUTCString(), now, now);
  // Back to 1970, far before the sample, so the stored difference alone would give a time long
  // past.
  device.clock.set(0);
  const next = await device.open();
  expect(next.container.read(apiClientProvider).serverNow()).toBe(now);
});
