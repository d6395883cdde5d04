import { afterEach, expect, test, vi } from 'vitest';

import { deviceTimeZone } from './time-zone';

afterEach(() => vi.restoreAllMocks());

test.each([
  ['Asia/Jakarta', 'Asia/Jakarta'],
  ['UTC', null],
  [undefined, null],
])('a device that names its time zone %s', (timeZone, expected) => {
  const options = { timeZone } as Intl.ResolvedDateTimeFormatOptions;
  vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue(options);
  expect(deviceTimeZone()).toBe(expected);
});
