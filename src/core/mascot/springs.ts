import type { MascotLayer } from './layer-tree';
import type { SpringKey } from './poses';

interface SpringSpec {
  readonly mass: number;
  readonly stiffness: number;
  readonly damping: number;
}

const spring = (mass: number, stiffness: number, damping: number): SpringSpec => ({
  mass,
  stiffness,
  damping,
});

export const springs: Readonly<Record<SpringKey, SpringSpec>> = {
  snap: spring(0.5, 700, 34),
  body: spring(0.9, 320, 22),
  limb: spring(1.1, 180, 14),
  trail: spring(1.3, 120, 11),
  pop: spring(0.7, 520, 12),
  thud: spring(1.6, 900, 80),
  calm: spring(1, 260, 34),
};

/** How each layer follows, and how many frames after the body. */
export const layerMotion: Readonly<
  Record<MascotLayer, { readonly spring: SpringKey; readonly stagger: number }>
> = {
  root: { spring: 'body', stagger: 0 },
  shadow: { spring: 'body', stagger: 0 },
  body: { spring: 'body', stagger: 0 },
  feet: { spring: 'body', stagger: 1 },
  head: { spring: 'snap', stagger: 1 },
  eyes: { spring: 'snap', stagger: 1 },
  lidL: { spring: 'snap', stagger: 1 },
  lidR: { spring: 'snap', stagger: 1 },
  bodyBack: { spring: 'limb', stagger: 2 },
  limbL: { spring: 'limb', stagger: 2 },
  limbR: { spring: 'limb', stagger: 2 },
  brows: { spring: 'snap', stagger: 2 },
  beak: { spring: 'snap', stagger: 2 },
  cheeks: { spring: 'snap', stagger: 2 },
  faceBack: { spring: 'trail', stagger: 3 },
  glasses: { spring: 'trail', stagger: 3 },
  fx: { spring: 'snap', stagger: 3 },
  propAnchor: { spring: 'trail', stagger: 4 },
  headAnchor: { spring: 'trail', stagger: 4 },
};

/** What nobody sees any more, of a share that rests at 1 and of a distance or an angle that rests at 0. */
const nearTo = (rest: number) => (rest === 1 ? 0.002 : 0.1);
/** The slowest spring goes no further than this share of its speed (in a second). */
const reach = 0.1;
/** Longer steps would let the stiffest springs blow up. */
const longestStep = 8;

/** One value on its way to a target. */
export class SpringChannel {
  target: number;
  delayMs = 0;
  spec = springs.body;
  private readonly near: number;
  private velocity = 0;

  constructor(public value: number) {
    this.target = value;
    this.near = nearTo(value);
  }

  get rests(): boolean {
    return (
      this.delayMs <= 0 &&
      Math.abs(this.value - this.target) < this.near &&
      Math.abs(this.velocity) * reach < this.near
    );
  }

  step(dt: number): void {
    if (this.rests) return;
    if (this.delayMs > 0) {
      this.delayMs -= dt;
      return;
    }
    const { mass, stiffness, damping } = this.spec;
    const steps = Math.max(1, Math.ceil(dt / longestStep));
    const seconds = dt / steps / 1000;
    for (let step = 0; step < steps; step++) {
      const force = -stiffness * (this.value - this.target) - damping * this.velocity;
      this.velocity += (seconds * force) / mass;
      this.value += seconds * this.velocity;
    }
    if (this.rests) this.settle();
  }

  settle(): void {
    this.value = this.target;
    this.velocity = 0;
    this.delayMs = 0;
  }
}
