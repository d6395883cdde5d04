import type { Router } from './router';

/**
 * Lets the browser's back button call `router.back()`. The history holds one entry for every press
 * that the application can use, all with the address of the page shown; at home the next press
 * therefore leaves the application by itself.
 *
 * After a back press entries are added only once the learner has touched the page again: Chromium skips,
 * in one press, all entries of a page that adds one before, and would throw the learner out of a lesson.
 * A press that something holds is undone by going forward again instead. Of a tab's 50 entries Chromium
 * also drops those first, so that the way home would end at the website read before: in a tab that is
 * nearly full the first touch adds them, too.
 */
export function bindBrowser(router: Router): () => void {
  const binding = new Binding(router);
  const pressed = ({ state }: PopStateEvent) => binding.moved(positionIn(state));
  const touched = () => binding.touched();
  const stop = router.subscribe(() => binding.changed());
  addEventListener('popstate', pressed);
  for (const event of touches) addEventListener(event, touched, true);
  binding.settle();
  return () => {
    stop();
    removeEventListener('popstate', pressed);
    for (const event of touches) removeEventListener(event, touched, true);
  };
}

const touches = ['pointerup', 'keyup'] as const;

/** A page adds a few at its start. */
const nearlyFull = 40;

class Binding {
  /** Where in its own entries the history stands, and how many there are. */
  private position = positionIn(history.state);
  private last = this.position;
  /** Where a move under way will end. One at a time: two would add up. */
  private goal = this.position;
  private pressing = false;
  private mayAdd = history.length < nearlyFull;

  constructor(private readonly router: Router) {}

  changed(): void {
    if (!this.pressing) this.settle();
  }

  touched(): void {
    this.mayAdd ||= navigator.userActivation.isActive; // Escape does not count as a touch
    this.settle();
  }

  moved(position: number): void {
    const isOwnMove = this.goal !== this.position;
    const isPress = !isOwnMove && position < this.position;
    if (!isOwnMove) this.mayAdd = false;
    this.position = this.goal = position;
    this.pressing = true;
    if (isPress) this.router.back();
    this.pressing = false;
    this.settle();
  }

  /** Brings address and number of entries in line with the router. */
  settle(): void {
    const { depth, isHeld, location } = this.router;
    this.write(location);
    if (this.goal !== this.position) return;
    const needed = depth + (isHeld ? 1 : 0);
    if (this.mayAdd && needed > this.last) {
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
