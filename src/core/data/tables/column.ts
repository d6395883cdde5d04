import type { Enumeration } from '../../records/enumeration';
import { jsonOrNull } from '../../records/json/parse';
import { isoText, parseTime, type Time } from '../../records/time';

/** There are no other kinds of value in the file. */
export type StoredValue = string | number | null;

/** How a column is declared, and how its values are written and read. */
export interface Column<T, Options = ColumnOptions, Stored extends StoredValue = StoredValue> {
  readonly type: 'TEXT' | 'INTEGER' | 'REAL';
  readonly options: Options;
  write(value: NonNullable<T>): Stored;
  read(value: StoredValue): T;
  /** What is wrong with a value; nothing when it may be stored. */
  check?(value: NonNullable<T>): string | null;
}

interface ColumnOptions {
  readonly nullable?: true;
  /** As written in SQL. */
  readonly default?: string;
  readonly constraint?: string;
}

// oxlint-disable-next-line typescript/no-empty-object-type -- no option is set
type Plain = {};

function column<T, Stored extends StoredValue>(
  type: Column<T>['type'],
  write: (value: NonNullable<T>) => Stored,
  read: (value: StoredValue) => T,
): Column<T, Plain, Stored> {
  return { type, options: {}, write, read };
}

export const text = () => column<string, string>('TEXT', (value) => value, String);
export const integer = () => column<number, number>('INTEGER', (value) => value, Number);
export const real = () => column<number, number>('REAL', (value) => value, Number);

export const flag = (name: string) => ({
  ...column<boolean, number>('INTEGER', Number, (value) => value === 1),
  options: { constraint: `CHECK ("${name}" IN (0, 1))` },
});

/** Times are texts, so that they can be read in the file and sort as they are. */
export const time = () => column<Time, string>('TEXT', isoText, readTime);

function readTime(value: StoredValue): Time {
  const written = String(value);
  if (written.length === 24 && written.endsWith('Z')) return Date.parse(written); // nearly all
  const hasZone = /(Z| ?[+-]\d\d(:?\d\d)?)$/.test(written);
  const found = parseTime(hasZone ? written : `${written}Z`);
  if (found === null) throw new Error(`Not a stored time: ${written}`);
  return found;
}

/** Stored by the wire text. Any other text reads as `otherwise`, or makes the row unreadable. */
export const oneOf = <N extends string>(of: Enumeration<N>, otherwise?: N) =>
  column<N, string>(
    'TEXT',
    (member) => of.wire[member],
    (value) => {
      const member = of.members.find((one) => of.wire[one] === value) ?? otherwise;
      if (member === undefined) throw new Error(`No enum value with that name: ${String(value)}`);
      return member;
    },
  );

export const integers = () =>
  column<readonly number[], string>('TEXT', (list) => JSON.stringify(list), readIntegers);

function readIntegers(value: StoredValue): readonly number[] {
  const list = jsonOrNull(String(value));
  return Array.isArray(list) ? list.filter(Number.isInteger) : [];
}

export const nullable = <T, O, S extends StoredValue>(
  of: Column<T, O, S>,
): Column<T | null, O & { readonly nullable: true }, S> => ({
  ...of,
  options: { ...of.options, nullable: true },
  read: (value) => (value === null ? null : of.read(value)),
});

export const withDefault = <T, O, S extends StoredValue>(
  of: Column<T, O, S>,
  literal: string,
): Column<T, O & { readonly default: string }, S> => ({
  ...of,
  options: { ...of.options, default: literal },
});

export const unique = <T, O, S extends StoredValue>(
  of: Column<T, O, S>,
): Column<T, O & { readonly constraint: string }, S> => ({
  ...of,
  options: { ...of.options, constraint: 'UNIQUE' },
});
