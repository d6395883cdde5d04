import type { UiLocale } from '../models/account';
import type { Time } from '../records/time';

const tags: Readonly<Record<UiLocale, string>> = { en: 'en-US', id: 'id-ID' };

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Making a formatter is slow, using it is not. No date goes over the end of a line. */
function dateText(time: Time, locale: UiLocale, options: Intl.DateTimeFormatOptions): string {
  // A formatter keeps the zone in which it was made, and its learner may have travelled since.
  const key = locale + new Date(time).getTimezoneOffset() + JSON.stringify(options);
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(tags[locale], options);
  formatters.set(key, formatter);
  return formatter.format(time).replaceAll(/\s/g, '\u00a0');
}

/** As in 9:05 AM and 09.05. */
export const clockTime = (time: Time, locale: UiLocale, timeZone?: string): string =>
  dateText(time, locale, { hour: 'numeric', minute: 'numeric', ...(timeZone ? { timeZone } : {}) });

/** As in May 1 and 1 Mei. */
export const monthDay = (time: Time, locale: UiLocale): string =>
  dateText(time, locale, { month: 'short', day: 'numeric' });

/** As in March 7, 2026 and 7 Maret 2026. */
export const formatLongDate = (time: Time, locale: UiLocale): string =>
  dateText(time, locale, { year: 'numeric', month: 'long', day: 'numeric' });

/** As in March 2026 and Maret 2026. */
export const monthOfYear = (time: Time, locale: UiLocale): string =>
  dateText(time, locale, { year: 'numeric', month: 'long' });

/** As in Mar 7, 2026 and 7 Mar 2026. */
export const shortDate = (time: Time, locale: UiLocale, timeZone?: string): string =>
  dateText(time, locale, {
    year: 'numeric',
    month: 'short',
    day: 'numeric',
    ...(timeZone ? { timeZone } : {}),
  });

/** A calendar date, held as midnight UTC, as in May 1 and 1 Mei. */
export const shortDayLabel = (date: Time, locale: UiLocale): string =>
  dateText(date, locale, { month: 'short', day: 'numeric', timeZone: 'UTC' });

/** The same with its year. */
export const longDayLabel = (date: Time, locale: UiLocale): string =>
  shortDate(date, locale, 'UTC');

/** As in 1,234 and 1.234. */
export const formatCount = (value: number, locale: UiLocale): string =>
  numberText(String(value), locale);

/** For English texts, as in 1 word and 1,234 words. */
export const counted = (count: number, one: string, many = `${one}s`): string =>
  `${formatCount(count, 'en')} ${count === 1 ? one : many}`;

/** As in 1.50 and 1,50. */
export const formatDecimal = (value: number, digits: number, locale: UiLocale): string =>
  numberText(value.toFixed(digits), locale);

/** A rate of 87.4 is 87%. */
export const formatPercent = (rate: number, locale: UiLocale): string =>
  `${formatCount(Math.round(rate), locale)}%`;

const marks = { en: { group: ',', point: '.' }, id: { group: '.', point: ',' } } as const;

/** By hand: for its first number the engine loads tables, and the first picture would wait for them. */
function numberText(digits: string, locale: UiLocale): string {
  const [whole = '', ...fraction] = digits.split('.');
  const { group, point } = marks[locale];
  return [whole.replaceAll(/\B(?=(\d{3})+$)/g, group), ...fraction].join(point);
}

const letters: Readonly<Record<UiLocale, readonly string[]>> = {
  en: ['Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa', 'Su'],
  id: ['Sn', 'Sl', 'Rb', 'Km', 'Jm', 'Sb', 'Mg'],
};

/** From 0 for Monday to 6 for Sunday. */
export const weekdayLetter = (weekday: number, locale: UiLocale): string =>
  letters[locale][weekday] ?? '';
