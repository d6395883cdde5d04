import { useEffect, useRef, type MouseEvent, type PointerEvent } from 'react';

import { deviceClock } from '../../../core/platform/clock';
import type { Duration } from '../../../core/records/time';
import { atRest, lengthOf, type Offset } from './swipe';

/** How long a finger rests before that means something else than a tap. */
const holdTime: Duration = 500;

/** Within this part of it a page that was busy hears of what the finger has done meanwhile. */
const lag: Duration = 100;

/** A finger never stands quite still. */
const trembling = 10;

/** One that has rested for so long before it is lifted throws nothing. */
const rest: Duration = 100;

interface Press {
  readonly tap: (event: MouseEvent) => void;
  readonly hold: () => void;
  /** Follows the finger. */
  readonly drag: (offset: Offset) => void;
  /** The speed is in pixels a second. Not called for a press that the system took away. */
  readonly release: (offset: Offset, speed: number) => void;
}

interface Running {
  readonly from: PointerEvent;
  readonly cancelHold: () => void;
  offset: Offset;
  time: number;
  speed: number;
}

/** Decides whether a press is a tap, a hold or a drag. What can be pressed inside is left alone. */
export function useCardPress(isDraggable: boolean, press: Press) {
  const running = useRef<Running | null>(null);
  /** The browser still reports a click at the end of a press that was something else. */
  const isSpent = useRef(false);
  const end = () => {
    running.current?.cancelHold();
    running.current = null;
  };
  useEffect(() => end, []);
  /** A second finger on the card means nothing. */
  const runningOf = ({ pointerId }: PointerEvent) =>
    running.current?.from.pointerId === pointerId ? running.current : null;

  return {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      if (!event.isPrimary) return;
      isSpent.current = false;
      if (event.button !== 0 || isOnControl(event)) return;
      const hold = () => {
        isSpent.current = true;
        end();
        press.hold();
      };
      const cancelHold = afterHoldTime(hold);
      const time = event.timeStamp;
      running.current = { from: event, cancelHold, offset: atRest, time, speed: 0 };
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      const now = runningOf(event);
      if (!now) return;
      const offset = { x: event.clientX - now.from.clientX, y: event.clientY - now.from.clientY };
      if (lengthOf(offset) < trembling && !isSpent.current) return;
      now.cancelHold();
      if (!isDraggable) return;
      if (!isSpent.current) event.currentTarget.setPointerCapture(event.pointerId);
      isSpent.current = true;
      const step = { x: offset.x - now.offset.x, y: offset.y - now.offset.y };
      const elapsed = Math.max(event.timeStamp - now.time, 1);
      Object.assign(now, { offset, time: event.timeStamp });
      now.speed = (lengthOf(step) / elapsed) * 1000;
      press.drag(offset);
    },
    onPointerUp(event: PointerEvent) {
      const now = runningOf(event);
      if (!now) return;
      end();
      const hasRested = event.timeStamp - now.time > rest;
      if (isDraggable && isSpent.current) press.release(now.offset, hasRested ? 0 : now.speed);
    },
    onPointerCancel(event: PointerEvent) {
      if (!runningOf(event)) return;
      end();
      if (isSpent.current) press.release(atRest, 0);
    },
    onClickCapture(event: MouseEvent) {
      const isByPointer = event.detail > 0;
      if (isSpent.current && isByPointer) event.stopPropagation();
    },
    onClick(event: MouseEvent) {
      if (!isOnControl(event)) press.tap(event);
    },
    onContextMenu(event: MouseEvent) {
      if (!isOnControl(event)) event.preventDefault(); // an input offers to paste
    },
  };
}

/** In two steps: a page that was busy hears of the time before it hears that the finger has moved. */
function afterHoldTime(run: () => void): () => void {
  let cancel = deviceClock.after(holdTime - lag, () => {
    cancel = deviceClock.after(lag, run);
  });
  return () => cancel();
}

const isOnControl = ({ target }: MouseEvent) =>
  target instanceof Element && target.closest('button, input') !== null;
