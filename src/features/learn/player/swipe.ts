import type { PointerEvent as ReactPointerEvent } from 'react';

interface Swipe {
  /** Pixels to the right since the press. */
  readonly moved: (distance: number) => void;
  /** Pixels a second to the right as the finger leaves; 0 when the system took the press away. */
  readonly released: (velocity: number) => void;
}

/** So far a finger may stray before it is a swipe (px). */
const slack = 12;

/** How far back the speed of a finger is measured (ms). */
const memory = 100;

/** Follows a finger to the sides. Where it scrolls or draws instead, nothing is told. */
export function followSwipe(start: ReactPointerEvent<HTMLElement>, swipe: Swipe): void {
  if (start.pointerType !== 'touch' || !start.isPrimary || isTaken(start)) return;
  const box = start.currentTarget;
  const end = new AbortController();
  const { signal } = end;
  let begin: number | null = null;
  let trail = [{ x: start.clientX, time: start.timeStamp }];
  const follow = ({ clientX, clientY, timeStamp, pointerId }: PointerEvent) => {
    if (pointerId !== start.pointerId) return;
    trail = trail.filter(({ time }) => timeStamp - time < memory);
    trail.push({ x: clientX, time: timeStamp });
    if (begin === null) {
      const [x, y] = [clientX - start.clientX, clientY - start.clientY];
      if (Math.hypot(x, y) < slack) return;
      if (Math.abs(x) < Math.abs(y)) return end.abort();
      begin = clientX;
      box.setPointerCapture(pointerId); // or what lies below would take it for a tap
    }
    swipe.moved(clientX - begin);
  };
  const finish = (event: PointerEvent) => {
    if (event.pointerId !== start.pointerId) return;
    end.abort();
    if (begin === null) return;
    const [first] = trail;
    const time = first && event.timeStamp - first.time;
    const isThrown = event.type === 'pointerup' && first && time;
    swipe.released(isThrown ? ((event.clientX - first.x) / time) * 1000 : 0);
  };
  box.addEventListener('pointermove', follow, { signal });
  box.addEventListener('pointerup', finish, { signal });
  box.addEventListener('pointercancel', finish, { signal });
}

/** What is drawn or dragged keeps the finger for itself. */
function isTaken({ target, currentTarget }: ReactPointerEvent<HTMLElement>): boolean {
  let element = target as Element | null;
  while (element && element !== currentTarget) {
    if (getComputedStyle(element).touchAction === 'none') return true;
    element = element.parentElement;
  }
  return false;
}
