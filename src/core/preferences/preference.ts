import type { JsonObject } from '../records/json/values';

/** Something a learner can choose. The device keeps it as a text, the account as JSON. */
export interface Preference<T> {
  readonly name: string;
  readonly storageKey: string;
  /** In force when nothing readable is stored. */
  readonly defaultValue: T;
  /** The name of the value on the account; null for what stays on the device. */
  readonly accountKey: string | null;
  /** Reads a stored text or the account's value; null where it is not readable. */
  decode(value: unknown): T | null;
  encode(value: T): string;
  /** Where the account's form is not the stored text. */
  accountEncode?(value: T): unknown;
}

export function boolPreference(
  name: string,
  storageKey: string,
  defaultValue: boolean,
  accountKey: string | null = null,
): Preference<boolean> {
  const encode = (on: boolean) => (on ? 'on' : 'off');
  return {
    name,
    storageKey,
    defaultValue,
    accountKey,
    decode: boolDecode,
    encode,
    accountEncode: (on) => on,
  };
}

export function choicePreference<T extends string>(
  name: string,
  storageKey: string,
  defaultValue: T,
  choices: { readonly members: readonly T[]; readonly wire: { readonly [member in T]: string } },
  accountKey: string | null = null,
): Preference<T> {
  return {
    name,
    storageKey,
    defaultValue,
    accountKey,
    decode: (value) => choices.members.find((member) => choices.wire[member] === value) ?? null,
    encode: (member) => choices.wire[member],
  };
}

export function rangedIntPreference(
  name: string,
  storageKey: string,
  accountKey: string,
  least: number,
  most: number,
): Preference<number> {
  return {
    name,
    storageKey,
    defaultValue: 100,
    accountKey,
    decode: (value) => rangedIntDecode(value, least, most),
    encode: String,
    accountEncode: (value) => value,
  };
}

function boolDecode(value: unknown): boolean | null {
  if (value === true || value === 'on' || value === 'true') return true;
  if (value === false || value === 'off' || value === 'false') return false;
  return null;
}

function rangedIntDecode(value: unknown, least: number, most: number): number | null {
  const number = readNumber(value);
  if (number === null) return null;
  const whole = Math.sign(number) * Math.round(Math.abs(number));
  return Math.min(Math.max(whole, least), most);
}

/** A number, also one written as a text; an empty text is none. */
export function readNumber(value: unknown): number | null {
  const isNumeric =
    typeof value === 'string' && /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i.test(value.trim());
  const number = isNumeric ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}

export const encodePrefValue = <T>(of: Preference<T>, value: T): string => of.encode(value);

export const isPrefDefault = <T>(of: Preference<T>, value: T): boolean =>
  of.encode(value) === of.encode(of.defaultValue);

export const accountValueOf = <T>(of: Preference<T>, value: T): unknown =>
  of.accountEncode ? of.accountEncode(value) : of.encode(value);

/** What the account has to be told; nothing for what stays on the device. */
export const accountPatchFor = <T>(of: Preference<T>, value: T): JsonObject =>
  of.accountKey === null ? {} : { [of.accountKey]: accountValueOf(of, value) };

export const decodePreferenceRaw = <T>(of: Preference<T>, raw: unknown): T | null =>
  raw === null || raw === undefined ? null : of.decode(raw);

export const decodeOrDefault = <T>(of: Preference<T>, raw: unknown): T =>
  decodePreferenceRaw(of, raw) ?? of.defaultValue;
