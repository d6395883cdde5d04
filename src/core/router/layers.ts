import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { provider } from '../state/provider';
import { useWatch } from '../state/react';

/** What can lie over all pages and their sheets. The first that is open takes a back press. */
const order = ['celebration', 'menu', 'tour', 'gate', 'questions'] as const;
export type Layer = (typeof order)[number];

export class Layers {
  private readonly open = new Map<Layer, () => void>();
  private readonly listeners = new Set<() => void>();

  get isOpen(): boolean {
    return this.open.size > 0;
  }

  /** Whether the pages cannot be seen at all. */
  get coversPages(): boolean {
    return this.open.has('gate') || this.open.has('questions');
  }

  has(layer: Layer): boolean {
    return this.open.has(layer);
  }

  /** Returns the way to tell that the layer is closed. */
  add(layer: Layer, onBack: () => void): () => void {
    this.open.set(layer, onBack);
    this.notify();
    return () => {
      if (this.open.get(layer) !== onBack) return;
      this.open.delete(layer);
      this.notify();
    };
  }

  /** Gives a back press to the highest layer. False when none is open. */
  back(): boolean {
    const top = order.find((layer) => this.open.has(layer));
    if (top) this.open.get(top)?.();
    return top !== undefined;
  }

  subscribe = (told: () => void): (() => void) => {
    this.listeners.add(told);
    return () => void this.listeners.delete(told);
  };

  private notify(): void {
    for (const told of Array.from(this.listeners)) told();
  }
}

export const layersProvider = provider('layersProvider', () => new Layers());

/** Holds back presses from the pages while the component is there, and is told of them. */
export function useLayer(layer: Layer, onBack: () => void = () => {}): void {
  const layers = useWatch(layersProvider);
  const pressed = useEffectEvent(onBack);
  useEffect(() => layers.add(layer, () => pressed()), [layers, layer]);
}

export function useLayerOpen(layer: Layer): boolean {
  const layers = useWatch(layersProvider);
  return useSyncExternalStore(layers.subscribe, () => layers.has(layer));
}
