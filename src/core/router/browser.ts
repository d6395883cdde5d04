import type { Router } from './router';

/**
 * Lets the browser's back button call `router.back()`. The history holds one entry for every press
 * that the application can use, all with the address of the page shown; at home the next press
 * therefore leaves the application by itself.
 *
 * Entries are added only when the learner touches the page. Chromium skips, in one press, all entries
 * of a page that adds one right after a back press; that would throw the learner out of a lesson.
 * A press that something holds is undone by going forward again instead.
 */
export function bindBrowser(router: Router): () => void {
  const binding = new Binding(router);
  const pressed = ({ state }: PopStateEvent) => binding.moved(positionIn(state));
  const touched = () => binding.settle(true);
  const stop = router.subscribe(() => binding.changed());
  addEventListener('popstate', pressed);
  for (const event of touches) addEventListener(event, touched, true);
  binding.settle(true);
  return () => {
    stop();
    removeEventListener('popstate', pressed);
    for (const event of touches) removeEventListener(event, touched, true);
  };
}

const touches = ['pointerup', 'keyup'] as const;

class Binding {
  /** Where in its own entries the history stands, and how many there are. */
  private position = positionIn(history.state);
  private last = this.position;
  /** Where a move under way will end. One at a time: two would add up. */
  private goal = this.position;
  private pressing = false;

  constructor(private readonly router: Router) {}

  changed(): void {
    if (!this.pressing) this.settle(true);
  }

  moved(position: number): void {
    const isPress = this.goal === this.position && position < this.position;
    this.position = this.goal = position;
    this.pressing = true;
    if (isPress) this.router.back();
    this.pressing = false;
    this.settle(false);
  }

  /** Brings address and number of entries in line with the router. */
  settle(isTouched: boolean): void {
    const { depth, isHeld, location } = this.router;
    this.write(location);
    if (this.goal !== this.position) return;
    const needed = depth + (isHeld ? 1 : 0);
    if (isTouched && needed > this.last) {
      while (this.position < needed) {
        history.pushState({ position: ++this.position }, '', location);
      }
      this.last = this.goal = this.position;
      return;
    }
    this.goal = Math.min(needed, this.last);
    if (this.goal !== this.position) history.go(this.goal - this.position);
  }

  /** Only where it changes something: it takes long, and every touch asks for it. */
  private write(address: string): void {
    const isWritten =
      new URL(address, location.href).href === location.href &&
      positionIn(history.state) === this.position;
    if (!isWritten) history.replaceState({ position: this.position }, '', address);
  }
}

function positionIn(state: unknown): number {
  const position = (state as { readonly position?: unknown } | null)?.position;
  return typeof position === 'number' ? position : 0;
}
