import { flightsBetween } from './hero';
import { isOverlay, topPage, type Page, type RouterState } from './page';

/** Names are given for one flight only: two visible elements with one name would cancel the transition. */
const named: HTMLElement[] = [];
let latest: ViewTransition | null = null;

/**
 * Changes from one state of the router to the next within one view transition. `swap` must bring the
 * new pages on screen before it returns. The move is written on the document for the styles.
 */
export function transition(before: RouterState, next: RouterState, swap: () => void): void {
  const [old, top] = [topPage(before), topPage(next)];
  const from = old?.id ?? 0;
  const to = top?.id ?? 0;
  const isMoving = from !== to && !isSheetMove(old, top);
  if (!isMoving || !document.startViewTransition || prefersStillness()) return swap();
  const flights = flightsBetween(from, to);
  document.documentElement.dataset.move = `${next.move.kind} ${next.move.motion}`;
  removeNames();
  name(elementOf(from), 'page');
  for (const flight of flights) name(flight.from, flight.name);
  const running = document.startViewTransition(() => {
    removeNames();
    swap();
    name(elementOf(to), 'page');
    for (const flight of flights) name(flight.to, flight.name);
  });
  latest = running;
  running.ready.catch(() => {}); // the next navigation came before this one was drawn
  void running.finished.finally(() => {
    if (latest === running) removeNames();
  });
}

/** Sheets and dialogs bring a motion of their own. */
const isSheetMove = (...pages: readonly (Page | undefined)[]) =>
  pages.some((page) => page && isOverlay(page));

const prefersStillness = () =>
  document.documentElement.dataset.motion === 'reduced' ||
  matchMedia('(prefers-reduced-motion: reduce)').matches;

const elementOf = (page: number) => document.querySelector<HTMLElement>(`[data-page="${page}"]`);

function name(element: HTMLElement | null, text: string): void {
  if (!element) return;
  element.style.viewTransitionName = text;
  named.push(element);
}

function removeNames(): void {
  for (const element of named.splice(0)) element.style.viewTransitionName = '';
}
