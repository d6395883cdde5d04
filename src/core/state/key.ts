/** What a family may be keyed by. Equal keys share one member, also when they are different objects. */
export type Key =
  | string
  | number
  | boolean
  | null
  | undefined
  | readonly Key[]
  | { readonly [field: string]: Key };

/** The same text for equal keys, whatever the order of their fields. */
export function keyText(key: Key): string {
  if (typeof key === 'string') return JSON.stringify(key);
  if (isList(key)) return `[${key.map(keyText).join()}]`;
  if (typeof key !== 'object' || key === null) return String(key);
  const fields = Object.entries(key).filter(([, value]) => value !== undefined);
  const sorted = fields.sort(([a], [b]) => (a < b ? -1 : 1));
  return `{${sorted.map(([name, value]) => `${JSON.stringify(name)}:${keyText(value)}`).join()}}`;
}

/** For people: `(ABC)`, and for a pair `(first, second)`. */
export function keyLabel(key: Key): string {
  if (isList(key)) return `(${key.map(plain).join(', ')})`;
  return `(${plain(key)})`;
}

const plain = (key: Key): string => (typeof key === 'string' ? key : keyText(key));
const isList = (key: Key): key is readonly Key[] => Array.isArray(key);
