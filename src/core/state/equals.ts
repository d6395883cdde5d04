/** Equality by value for records (plain objects), lists, maps, sets and dates; everything else by identity. */
export function sameValue(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  const kind = Object.getPrototypeOf(a);
  if (kind !== Object.getPrototypeOf(b)) return false;
  if (Array.isArray(a)) {
    const other = b as unknown[];
    return a.length === other.length && a.every((item, i) => sameValue(item, other[i]));
  }
  if (kind === Object.prototype || kind === null) {
    const keys = Object.keys(a);
    return (
      keys.length === Object.keys(b).length &&
      keys.every((key) => Object.hasOwn(b, key) && sameValue((a as never)[key], (b as never)[key]))
    );
  }
  if (a instanceof Date) return a.getTime() === (b as Date).getTime();
  if (a instanceof Map) {
    const other = b as Map<unknown, unknown>;
    return (
      a.size === other.size &&
      [...a].every(([key, value]) => other.has(key) && sameValue(value, other.get(key)))
    );
  }
  if (a instanceof Set)
    return (
      a.size === (b as Set<unknown>).size && [...a].every((item) => (b as Set<unknown>).has(item))
    );
  return false;
}

/** What a family may be keyed by: equal keys, also equal records with another field order, share one member. */
export type Key =
  | string
  | number
  | boolean
  | null
  | undefined
  | readonly Key[]
  | { readonly [field: string]: Key };

export function keyText(key: Key): string {
  if (typeof key !== 'object' || key === null)
    return typeof key === 'string' ? JSON.stringify(key) : String(key);
  if (Array.isArray(key)) return `[${key.map(keyText).join()}]`;
  const record = key as { readonly [field: string]: Key };
  return `{${Object.keys(record)
    .filter((field) => record[field] !== undefined)
    .sort()
    .map((field) => `${JSON.stringify(field)}:${keyText(record[field])}`)
    .join()}}`;
}

/** The member's text form: name(key), and for a pair name(first, second). */
export const keyLabel = (key: Key): string =>
  Array.isArray(key)
    ? `(${key.map(String).join(', ')})`
    : `(${typeof key === 'object' ? keyText(key) : key})`;
