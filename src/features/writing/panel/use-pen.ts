import { useRef, useState, type PointerEvent } from 'react';

import { glyphScale, toGrid, type GridPoint } from '../../../core/design/painters/glyph';
import { InkTrail, type InkSample } from '../../../core/design/painters/ink';

/** One touch on the paper, from its first point to its last. */
interface Touch {
  readonly pointerId: number;
  readonly paper: DOMRect;
}

/** Follows a finger, a pen or the mouse, and gives each finished stroke in units of the character's grid. */
export function usePen(onStroke: (points: readonly GridPoint[]) => void) {
  const [trail] = useState(() => new InkTrail());
  const touch = useRef<Touch | null>(null);
  const write = ({ nativeEvent }: PointerEvent, { paper }: Touch) => {
    // A fast pen moves several times between two pictures. Safari tells of it since 18.2.
    const moves = nativeEvent.getCoalescedEvents?.() ?? [];
    const samples = moves.length > 0 ? moves : [nativeEvent];
    trail.add(...samples.map((sample) => inkSample(sample, paper)));
  };
  const follow = (event: PointerEvent) => {
    if (touch.current?.pointerId === event.pointerId) write(event, touch.current);
  };
  const end = ({ pointerId }: PointerEvent): readonly InkSample[] => {
    if (touch.current?.pointerId !== pointerId) return [];
    touch.current = null;
    const { points } = trail;
    trail.clear();
    return points;
  };
  const handlers = {
    /** A second finger begins anew, and the first one no longer counts. */
    onPointerDown(event: PointerEvent<HTMLElement>) {
      if (event.button !== 0) return;
      const { pointerId, currentTarget } = event;
      currentTarget.setPointerCapture(pointerId); // a stroke may leave the paper, and come back
      touch.current = { pointerId, paper: currentTarget.getBoundingClientRect() };
      trail.clear();
      follow(event);
    },
    onPointerMove: follow,
    onPointerUp(event: PointerEvent) {
      const side = touch.current?.paper.width ?? 0;
      const points = end(event);
      const box = glyphScale(side, 0.07);
      if (points.length > 1) onStroke(points.map(({ x, y }) => toGrid(box, [x, y])));
    },
    onPointerCancel: (event: PointerEvent) => void end(event),
  };
  return { trail, handlers };
}

const inkSample = (
  { clientX, clientY, pressure }: globalThis.PointerEvent,
  { left, top }: DOMRect,
): InkSample => ({ x: clientX - left, y: clientY - top, pressure });
