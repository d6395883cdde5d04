/** Random decisions that are the same for the same seed. */
export class Dice {
  constructor(private state: number) {}

  /** From 0 to below 1. */
  roll(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  below = (limit: number): number => Math.floor(this.roll() * limit);

  chance = (probability: number): boolean => this.roll() < probability;

  pick<T>(from: readonly [T, ...T[]]): T;
  pick<T>(from: readonly T[]): T | undefined;
  pick<T>(from: readonly T[]): T | undefined {
    return from[this.below(from.length)];
  }

  /** One of the names, each as often as its weight says. */
  weighted<N extends string>(of: Readonly<Record<N, { readonly weight: number }>>): N {
    const names = Object.keys(of) as N[];
    let left = this.roll() * names.reduce((total, name) => total + of[name].weight, 0);
    return names.find((name) => (left -= of[name].weight) < 0) ?? (names[0] as N);
  }
}
