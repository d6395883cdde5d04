import { parseTime, type Time } from '../time';
import { jsonObjectOrNull, type JsonObject } from './values';

/** What came over the line is not what was agreed. */
export class FormatError extends Error {
  override readonly name = 'FormatError';
}

// As in values.ts, but each function throws and names the place where that one gives null. They do
// as rules of a table, where the place is the key.

export function requireJsonObject(value: unknown, place: string): JsonObject {
  return jsonObjectOrNull(value) ?? refuse(value, place, 'an object');
}

export function requireJsonList(value: unknown, place: string): readonly unknown[] {
  return Array.isArray(value) ? value : refuse(value, place, 'a list');
}

export function requireText(value: unknown, place: string): string {
  return typeof value === 'string' ? value : refuse(value, place, 'a string');
}

export function requireDouble(value: unknown, place: string): number {
  return typeof value === 'number' ? value : refuse(value, place, 'a number');
}

/** A number without its fraction. */
export const requireInt = (value: unknown, place: string): number =>
  Math.trunc(requireDouble(value, place));

export function requireInstant(value: unknown, place: string): Time {
  const text = requireText(value, place);
  const time = parseTime(text);
  if (time === null) throw new FormatError(`${place} is not an instant: ${text}`);
  return time;
}

/** The data of a reply that has to be an object. */
export function requireData(data: unknown): JsonObject {
  const json = jsonObjectOrNull(data);
  if (!json) throw new FormatError(`Expected an object, got ${kindOf(data)}.`);
  return json;
}

function refuse(value: unknown, place: string, expected: string): never {
  throw new FormatError(`${place} was ${kindOf(value)}, expected ${expected}.`);
}

/** The name of a JSON value's kind, for messages. */
export function kindOf(value: unknown): string {
  if (value === null || value === undefined) return 'null';
  if (Array.isArray(value)) return 'a list';
  return kindNames.get(typeof value) ?? 'an object';
}
const kindNames = new Map([
  ['string', 'a text'],
  ['number', 'a number'],
  ['boolean', 'a boolean'],
]);
