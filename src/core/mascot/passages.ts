import type { MascotLayer } from './layer-tree';
import type { LayerTransform, MascotRenderState } from './render-state';

const duration = 240;

interface Passage {
  readonly from: LayerTransform;
  ageMs: number;
}

/** Where a loop takes a layer over, or gives it back, the layer goes there and does not leap. */
export class LayerPassages {
  private readonly passages = new Map<MascotLayer, Passage>();

  constructor(private readonly state: MascotRenderState) {}

  get rests(): boolean {
    return this.passages.size === 0;
  }

  /** From where the layer is seen now. */
  begin(layer: MascotLayer): void {
    this.passages.set(layer, { from: { ...this.state.transforms[layer] }, ageMs: 0 });
  }

  clear(): void {
    this.passages.clear();
  }

  step(dt: number): void {
    for (const [layer, passage] of this.passages) {
      passage.ageMs += dt;
      if (passage.ageMs >= duration) this.passages.delete(layer);
    }
  }

  /** Draws each layer on its way to where it has just been put. */
  compose(): void {
    for (const [layer, { from, ageMs }] of this.passages) {
      const transform = this.state.transforms[layer];
      const share = 0.5 - 0.5 * Math.cos((Math.PI * ageMs) / duration);
      for (const key of Object.keys(from) as (keyof LayerTransform)[]) {
        transform[key] = from[key] + (transform[key] - from[key]) * share;
      }
    }
  }
}
