import { afterEach, describe, expect, test } from 'vitest';

import {
  clockTime,
  counted,
  formatCount,
  formatDecimal,
  formatPercent,
  longDayLabel,
  monthDay,
  shortDayLabel,
} from './format';

const date = Date.UTC(2026, 2, 7);

test.each([
  [clockTime(date + 54_300_000, 'en', 'UTC'), '3:05\u00a0PM'],
  [clockTime(date + 54_300_000, 'id', 'UTC'), '15.05'],
  [clockTime(date + 32_700_000, 'id', 'UTC'), '09.05'],
  [longDayLabel(date, 'en'), 'Mar\u00a07,\u00a02026'],
  [longDayLabel(date, 'id'), '7\u00a0Mar\u00a02026'],
  [formatCount(1234, 'en'), '1,234'],
  [formatCount(1234, 'id'), '1.234'],
  [formatCount(-123_456_789, 'id'), '-123.456.789'],
  [formatCount(1234.5, 'en'), '1,234.5'],
  [counted(0, 'word'), '0 words'],
  [counted(1, 'word'), '1 word'],
  [counted(1234, 'match', 'matches'), '1,234 matches'],
  [formatDecimal(1.25, 1, 'id'), '1,3'],
  [formatDecimal(2, 2, 'en'), '2.00'],
  [formatPercent(87.4, 'en'), '87%'],
])('%s', (text, expected) => expect(text).toBe(expected));

describe('on the way', () => {
  const { TZ } = process.env;
  afterEach(() => {
    if (TZ === undefined) delete process.env.TZ;
    else process.env.TZ = TZ;
  });

  test('a calendar date is the same day wherever the device is', () => {
    process.env.TZ = 'America/New_York';
    expect(new Date(date).getDate()).toBe(6);
    expect(shortDayLabel(date, 'en')).toBe('Mar\u00a07');
  });

  test('a time is that of the place where the device has arrived', () => {
    const timesIn = (zone: string) => {
      process.env.TZ = zone;
      return [clockTime(date, 'id'), monthDay(date - 32_400_000, 'id')];
    };
    expect(timesIn('Asia/Jakarta')).toEqual(['07.00', '6\u00a0Mar']);
    expect(timesIn('Asia/Tokyo')).toEqual(['09.00', '7\u00a0Mar']);
  });
});
