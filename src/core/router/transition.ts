import { flushSync } from 'react-dom';

import { flightsBetween, scaleFlights } from './hero';
import { isOverlay, topPage, type Page, type RouterState } from './page';

/** Names are given for one move only: two visible elements with one name would cancel it. */
const named: HTMLElement[] = [];
let latest: ViewTransition | null = null;

type Transition = (before: RouterState, next: RouterState, show: () => void) => void;

/** Below a layer: a moving page would cover it. */
export const moveUnseen: Transition = (_before, _next, show) => show();

/**
 * Changes from one state of the router to the next, which `show` draws. What moves has a name and is
 * moved by the styles; which motion it is stands on the document.
 */
export const transition: Transition = (before, next, show) => {
  const [old, top] = [topPage(before), topPage(next)];
  if (!old || !top || old.id === top.id) return show();
  if (!isAnimated(old, top, next)) {
    endTransition(); // a page that is still moving would cover the sheet
    return show();
  }
  const flights = flightsBetween(old.id, top.id);
  const isBack = next.move.kind === 'pop';
  describe(next, isBack ? top : old);
  removeNames();
  name(elementOf(old), isBack ? 'upper' : 'lower');
  for (const flight of flights) name(flight.from, flight.name, flight.shape);
  const running = document.startViewTransition(() => {
    removeNames();
    flushSync(show);
    name(elementOf(top), isBack ? 'lower' : 'upper');
    for (const flight of flights) name(flight.to, flight.name, flight.shape);
  });
  latest = running;
  running.ready.then(scaleFlights, () => {}); // the next navigation came before this one was drawn
  void running.finished.finally(() => {
    if (latest === running) removeNames();
  });
};

/** Puts the pages where they belong at once. */
export const endTransition = (): void => latest?.skipTransition();

/** Sheets and dialogs bring a motion of their own. They stay as they are below a page that moves. */
function isAnimated(old: Page, top: Page, { move }: RouterState): boolean {
  const moving = move.kind === 'pop' ? [old] : move.kind === 'push' ? [top] : [old, top];
  return (
    move.motion !== 'none' &&
    !moving.some(isOverlay) &&
    'startViewTransition' in document &&
    !prefersStillness()
  );
}

/** The learner's choice, else the device's. */
function prefersStillness(): boolean {
  const { motion } = document.documentElement.dataset;
  return motion ? motion === 'reduced' : matchMedia('(prefers-reduced-motion: reduce)').matches;
}

/** Each page moves in its own way, but to the first page of a branch one leaves the old place as a whole. */
function describe({ move }: RouterState, covered: Page): void {
  const { dataset } = document.documentElement;
  dataset.move = move.kind;
  dataset.upper = move.motion;
  dataset.lower = move.motion === 'hub' ? 'hub' : covered.motion;
}

const elementOf = ({ id }: Page) => document.querySelector(`[data-page="${id}"]`);

function name(element: Element | null, text: string, shape = ''): void {
  if (!(element instanceof HTMLElement)) return;
  element.style.setProperty('view-transition-name', text);
  element.style.setProperty('view-transition-class', shape && `hero ${shape}`);
  named.push(element);
}

function removeNames(): void {
  for (const { style } of named.splice(0)) {
    style.removeProperty('view-transition-name');
    style.removeProperty('view-transition-class');
  }
}
