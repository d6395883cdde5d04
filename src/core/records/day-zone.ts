import { trimmedOrNull } from './json/values';
import { text } from './kinds';
import { record } from './record';
import type { Duration, Time } from './time';

const hour: Duration = 3_600_000;

/** Where the learner's days begin and end. The name is known to the browser. */
export class DayZone extends record('DayZone', { name: text }) {}

/** The wall clock in a zone. */
interface ZonedFields {
  readonly year: number;
  readonly month: number;
  readonly day: number;
  readonly hour: number;
  readonly minute: number;
  readonly second: number;
}

/** Null for what is no zone. */
export function dayZoneFromName(given: unknown): DayZone | null {
  const name = trimmedOrNull(given);
  // Browsers also take offsets such as +07:00, which know nothing of summer time.
  if (!name || name.length > 64 || !/^[a-z]/i.test(name)) return null;
  try {
    formatterFor(name);
    return new DayZone({ name });
  } catch {
    return null;
  }
}

export const statsZoneOrUtc = (name: unknown): DayZone =>
  dayZoneFromName(name) ?? new DayZone({ name: 'UTC' });

/** The learner's calendar date at that moment, as midnight UTC of the date. */
export function localDateOf(time: Time, zone: DayZone): Time {
  const { year, month, day } = zonedFieldsAt(time, zone);
  return Date.UTC(year, month - 1, day);
}

export function startOfLocalDay(time: Time, zone: DayZone): Time {
  const date = localDateOf(time, zone);
  const start = date - zoneOffsetAt(time, zone);
  // The clocks may have changed since midnight.
  return date - zoneOffsetAt(start, zone);
}

/** A day may have 23 or 25 hours; a day and a half always ends in the next one. */
export const startOfNextLocalDay = (time: Time, zone: DayZone): Time =>
  startOfLocalDay(startOfLocalDay(time, zone) + 36 * hour, zone);

function zoneOffsetAt(time: Time, zone: DayZone): Duration {
  const fields = zonedFieldsAt(time, zone);
  const { year, month, day, minute, second } = fields;
  return (
    Date.UTC(year, month - 1, day, fields.hour, minute, second) - Math.floor(time / 1000) * 1000
  );
}

function zonedFieldsAt(time: Time, { name }: DayZone): ZonedFields {
  const parts = formatterFor(name).formatToParts(time);
  return Object.fromEntries(parts.map(({ type, value }) => [type, Number(value)])) as never;
}

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Making a formatter is slow, using it is not. Throws when the browser does not know the zone. */
function formatterFor(timeZone: string): Intl.DateTimeFormat {
  const known = formatters.get(timeZone);
  if (known) return known;
  const formatter = new Intl.DateTimeFormat('en-US', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
  formatters.set(timeZone, formatter);
  return formatter;
}
