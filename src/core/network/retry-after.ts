import { dateOrNull, intOrNull, readJsonDouble, type JsonObject } from '../records/json/values';
import type { Duration, Time } from '../records/time';

/** How long the server asks to wait, from a number of seconds in the body or from the header. */
export function parseRetryAfter(
  header: string | null,
  now: Time,
  inBody: unknown = null,
): Duration | null {
  const seconds = readJsonDouble(inBody) ?? 0;
  if (seconds > 0) return Math.round(seconds) * 1000;
  const wait = headerSeconds(header);
  if (wait !== null) return wait;
  const date = parseHttpDate(header);
  return date === null ? null : Math.max(0, date - now);
}

/** Seconds in a header; a negative number is none to wait. */
export function headerSeconds(header: string | null): Duration | null {
  const seconds = headerInt(header);
  return seconds === null ? null : Math.max(0, seconds) * 1000;
}

export const headerInt = (header: string | null): number | null => intOrNull(header);

const months = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

/** As in "Tue, 22 Dec 2026 08:00:00 GMT". */
export function parseHttpDate(text: string | null): Time | null {
  const form = /^[A-Za-z]{3}, (\d\d) ([A-Za-z]{3}) (\d{4}) (\d\d):(\d\d):(\d\d) GMT$/;
  const [, day, name = '', year, ...clock] = form.exec(text?.trim() ?? '') ?? [];
  const month = months.indexOf(name);
  if (month < 0) return null;
  const [hours, minutes, seconds] = clock.map(Number);
  return Date.UTC(Number(year), month, Number(day), hours, minutes, seconds);
}

/** When a used-up quota is filled again. */
export const resetTimeOf = ({ resetAt, availableAt }: JsonObject): Time | null =>
  dateOrNull(resetAt ?? availableAt);
