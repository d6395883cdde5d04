/** Numbers from 0 to below 1. The same seed gives the same ones on every device. */
export class MascotRandom {
  constructor(private state: number) {}

  next(): number {
    this.state = (this.state + 0x6d2b79f5) >>> 0;
    return mascotNoise(this.state);
  }

  /** Somewhere round the centre. */
  spread(centre: number, spread: number): number {
    return centre + (2 * this.next() - 1) * spread;
  }
}

export function mascotNoise(seed: number): number {
  const first = Math.imul(seed ^ (seed >>> 15), seed | 1) >>> 0;
  const mixed = (first + Math.imul(first ^ (first >>> 7), first | 61)) >>> 0;
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
}
