import { kindOf } from '../../network/envelope';
import { jsonObjectOrNull, type JsonObject } from '../../records/json/values';
import { parseTime, type Time } from '../../records/time';

/** What came over the line is not what was agreed. */
export class FormatError extends Error {
  override readonly name = 'FormatError';
}

// Each step gives the value back as what its name says, or throws and names the place.

export function requireJsonObject(value: unknown, path: string): JsonObject {
  return jsonObjectOrNull(value) ?? refuse(value, path, 'an object.');
}

export function requireJsonList(value: unknown, path: string): readonly unknown[] {
  return Array.isArray(value) ? value : refuse(value, path, 'a list.');
}

export function requireText(value: unknown, path: string): string {
  return typeof value === 'string' ? value : refuse(value, path, 'a string.');
}

export function requireInstant(value: unknown, path: string): Time {
  return instantOf(requireText(value, path), path);
}

export function refuse(value: unknown, path: string, expected: string): never {
  throw new FormatError(`${path} was ${kindOf(value)}, expected ${expected}`);
}

export function instantOf(text: string, path: string): Time {
  const time = parseTime(text);
  if (time === null) throw new FormatError(`${path} is not an instant: ${text}`);
  return time;
}
