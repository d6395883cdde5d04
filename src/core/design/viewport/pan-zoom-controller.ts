import { isSameView, type View } from './bounds';

/** Holds what a viewport shows. The screen may listen, to name what is large enough, and set it. */
export class PanZoomController {
  private listeners = new Set<() => void>();

  constructor(private current: View = { offset: { x: 0, y: 0 }, scale: 1 }) {}

  get view(): View {
    return this.current;
  }

  set(view: View): void {
    if (isSameView(view, this.current)) return;
    this.current = view;
    for (const told of this.listeners) told();
  }

  subscribe = (told: () => void): (() => void) => {
    this.listeners.add(told);
    return () => this.listeners.delete(told);
  };
}
