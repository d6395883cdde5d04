import { expect, test } from 'vitest';

import {
  dayZoneFromName,
  localDateOf,
  startOfLocalDay,
  startOfNextLocalDay,
  statsZoneOrUtc,
} from './day-zone';

test.each([
  [' Asia/Jakarta ', 'Asia/Jakarta'],
  ['asia/jakarta', 'asia/jakarta'],
  ['+07:00', 'UTC'],
  ['Mars/Olympus', 'UTC'],
  [' ', 'UTC'],
  [7, 'UTC'],
])('the days of %j are those of %s', (given, name) =>
  expect(statsZoneOrUtc(given).name).toBe(name),
);

const hour = 3_600_000;
const utc = (...date: [number, number, number, number?]) => Date.UTC(...date);

test.each([
  ['Asia/Jakarta', utc(2026, 4, 1, 23), utc(2026, 4, 2), utc(2026, 4, 1, 17), 24],
  ['America/New_York', utc(2026, 2, 8, 3), utc(2026, 2, 7), utc(2026, 2, 7, 5), 24],
  ['America/New_York', utc(2026, 2, 8, 16), utc(2026, 2, 8), utc(2026, 2, 8, 5), 23],
  ['America/New_York', utc(2026, 10, 1, 16), utc(2026, 10, 1), utc(2026, 10, 1, 4), 25],
  // The clocks go forward at midnight: the day begins at one.
  ['America/Havana', utc(2026, 2, 8, 16), utc(2026, 2, 8), utc(2026, 2, 8, 5), 23],
])('%s at %i', (name, time, date, start, hours) => {
  const zone = dayZoneFromName(name) ?? expect.fail(name);
  expect(localDateOf(time, zone)).toBe(date);
  expect(startOfLocalDay(time, zone)).toBe(start);
  expect(startOfNextLocalDay(time, zone)).toBe(start + hours * hour);
});
