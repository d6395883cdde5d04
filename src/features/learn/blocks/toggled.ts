/** With the value where it was missing, and without it where it was there. */
export function toggled<T>(values: ReadonlySet<T>, value: T): ReadonlySet<T> {
  const changed = new Set(values);
  if (!changed.delete(value)) changed.add(value);
  return changed;
}
