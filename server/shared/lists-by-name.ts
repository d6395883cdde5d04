/** Several things under one name. */
export class Lists<T> {
  readonly all = new Map<string, T[]>();

  readonly of = (name: string): readonly T[] => this.all.get(name) ?? [];

  add(name: string, one: T): void {
    const list = this.all.get(name);
    if (list) list.push(one);
    else this.all.set(name, [one]);
  }
}

/** One of each, as long as there are any. */
export function inTurns<T>(pools: readonly (readonly T[])[]): readonly T[] {
  const longest = Math.max(...pools.map((pool) => pool.length));
  return Array.from({ length: longest }, (_, at) => pools.flatMap((pool) => pool[at] ?? [])).flat();
}
