import type { PointerEvent as ReactPointerEvent } from 'react';

import { deviceClock } from '../platform/clock';

export interface Point {
  readonly x: number;
  readonly y: number;
}

interface Carry {
  /** The finger has rested on the word. */
  readonly lifted: (at: Point) => void;
  readonly moved: (to: Point) => void;
  /** Nowhere when the system took the press away. */
  readonly released: (at: Point | null) => void;
}

/** How long a finger rests on a word before it lifts it. */
const holdTime = 500;
/** A finger never stands quite still. */
const trembling = 10;

/** Follows a finger that lifts a word after a long press. What moves sooner is a scroll. */
export function carryAfterHold(
  start: ReactPointerEvent<HTMLElement>,
  { lifted, moved, released }: Carry,
): void {
  if (!start.isPrimary || start.button !== 0) return;
  const word = start.currentTarget;
  const from = pointOf(start);
  const end = new AbortController();
  const { signal } = end;
  let isLifted = false;
  const cancelHold = deviceClock.after(holdTime, () => {
    if (!word.isConnected) return;
    isLifted = true;
    word.setPointerCapture(start.pointerId);
    lifted(from);
  });
  const finish = (event: PointerEvent) => {
    cancelHold();
    end.abort();
    if (!isLifted) return;
    swallowClick(word);
    released(event.type === 'pointerup' ? pointOf(event) : null);
  };
  const follow = (event: PointerEvent) => {
    const to = pointOf(event);
    if (isLifted) moved(to);
    else if (distance(from, to) > trembling) finish(event);
  };
  word.addEventListener('pointermove', follow, { signal });
  word.addEventListener('pointerup', finish, { signal });
  word.addEventListener('pointercancel', finish, { signal });
}

/** The browser still reports a click when a mouse lets a word go. */
function swallowClick(word: HTMLElement): void {
  const end = new AbortController();
  const swallow = (event: Event) => event.stopPropagation();
  word.addEventListener('click', swallow, { capture: true, signal: end.signal });
  deviceClock.after(0, () => end.abort());
}

/** How far from the sentence a word may be let go. */
const reach = 40;

/** The gap of the sentence, marked with `data-slot`, that takes a word let go at that point. */
export function slotAt(sentence: HTMLElement, point: Point): number | null {
  const { left, right, top, bottom } = sentence.getBoundingClientRect();
  const isNear =
    point.x > left - reach &&
    point.x < right + reach &&
    point.y > top - reach &&
    point.y < bottom + reach;
  if (!isNear) return null;
  const slots = Array.from(sentence.querySelectorAll<HTMLElement>('[data-slot]'), (slot) => {
    const box = slot.getBoundingClientRect();
    const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    // The line counts more than the place in it.
    return { slot: Number(slot.dataset.slot), far: distance(point, middle, 4) };
  });
  return slots.toSorted((a, b) => a.far - b.far)[0]?.slot ?? null;
}

const pointOf = ({ clientX, clientY }: { clientX: number; clientY: number }): Point => ({
  x: clientX,
  y: clientY,
});

const distance = (a: Point, b: Point, weightOfLines = 1): number =>
  Math.hypot(a.x - b.x, (a.y - b.y) * weightOfLines);
