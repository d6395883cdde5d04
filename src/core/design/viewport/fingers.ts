import type { Point } from './bounds';

export interface FingerEvents {
  /** A finger came or went: what follows is measured from here. */
  readonly started: (middle: Point) => void;
  /** `growth` is how much further apart the fingers are than at the start. */
  readonly moved: (middle: Point, growth: number) => void;
  /** All fingers have left, with this speed (pixels a second). */
  readonly ended: (velocity: Point) => void;
}

/** How far a finger may slip while it presses something. */
const slip = 8;
/** How far back the speed is measured (ms). */
const memory = 100;

/** Follows one finger or two. A press that stays where it is goes on to the content. */
export function followFingers(element: HTMLElement, events: FingerEvents): () => void {
  const end = new AbortController();
  const fingers = new Map<number, Point>();
  let start = { middle: { x: 0, y: 0 }, distance: 0 };
  let trail: Trail = [];
  let isMoving = false;

  const begin = () => {
    start = measured([...fingers.values()]);
    trail = [];
    events.started(start.middle);
  };
  const press = (event: PointerEvent) => {
    if (fingers.size === 2 || event.button !== 0) return;
    if (fingers.size === 0) isMoving = false;
    fingers.set(event.pointerId, placeIn(element, event));
    begin();
  };
  const move = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return;
    if (event.buttons === 0) return leave(event); // a mouse, let go where nobody told us
    fingers.set(event.pointerId, placeIn(element, event));
    const { middle, distance } = measured([...fingers.values()]);
    if (!isMoving) {
      if (fingers.size === 1 && distanceOf(middle, start.middle) < slip) return;
      isMoving = true;
      // The content would take it for a press otherwise.
      for (const id of fingers.keys()) element.setPointerCapture(id);
      begin();
    }
    const { timeStamp: time } = event;
    trail = [...trail.filter((point) => time - point.time < memory), { ...middle, time }];
    events.moved(middle, start.distance > 0 ? distance / start.distance : 1);
  };
  const leave = (event: PointerEvent) => {
    if (!fingers.delete(event.pointerId)) return;
    if (fingers.size > 0) begin();
    else events.ended(event.type === 'pointerup' ? velocityOf(trail, event.timeStamp) : still);
  };
  const options = { signal: end.signal };
  element.addEventListener('pointerdown', press, options);
  element.addEventListener('pointermove', move, options);
  element.addEventListener('pointerup', leave, options);
  element.addEventListener('pointercancel', leave, options);
  return () => end.abort();
}

type Trail = readonly (Point & { readonly time: number })[];

const still: Point = { x: 0, y: 0 };

export function placeIn(element: HTMLElement, { clientX, clientY }: MouseEvent): Point {
  const { left, top } = element.getBoundingClientRect();
  return { x: clientX - left, y: clientY - top };
}

function measured([first = still, second = first]: readonly Point[]) {
  const middle = { x: (first.x + second.x) / 2, y: (first.y + second.y) / 2 };
  return { middle, distance: distanceOf(first, second) };
}

const distanceOf = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);

function velocityOf(trail: Trail, now: number): Point {
  const [first, last] = [trail[0], trail.at(-1)];
  const seconds = first && last ? (now - first.time) / 1000 : 0;
  if (!first || !last || seconds <= 0) return still;
  return { x: (last.x - first.x) / seconds, y: (last.y - first.y) / seconds };
}
