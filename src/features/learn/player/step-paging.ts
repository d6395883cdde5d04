import { useLayoutEffect, useRef, useState, type PointerEvent, type RefObject } from 'react';

import { cssCurve } from '../../../core/design/motion/curves';
import { rubberBand } from '../../../core/design/motion/glide';
import { travelMotion, useMotion } from '../../../core/design/motion/motion';
import { followSwipe } from './swipe';

export interface Paging {
  readonly current: number;
  readonly pageCount: number;
  readonly onPageChanged: (index: number) => void;
}

interface Shown {
  readonly at: number;
  /** The page that is coming or going. */
  readonly beside: number | null;
}

/** Pages on their way. */
interface Turn {
  readonly to: number;
  readonly moves: readonly Animation[];
}

/**
 * Moves between pages that lie beside each other, by a finger or because another one is to be shown.
 * Only their place and opacity change, which the browser does without drawing them again.
 */
export function usePaging(paging: Paging) {
  const { current } = paging;
  const box = useRef<HTMLDivElement>(null);
  const { duration, curve } = useMotion(travelMotion);
  /** How far the view lies from the page shown, in pages. */
  const distance = useRef(0);
  const isHeld = useRef(false);
  const turn = useRef<Turn | null>(null);
  /** A quick finger is down again before the page has changed. */
  const latest = useRef(paging);
  useLayoutEffect(() => {
    latest.current = paging;
  });
  const [shown, show] = useState<Shown>({ at: current, beside: null });
  if (shown.at !== current) show({ at: current, beside: shown.at });

  const stop = () => {
    for (const move of turn.current?.moves ?? []) move.cancel();
    turn.current = null;
  };

  const begin = (to: number, beside: number): Turn => {
    stop();
    const timing = { duration, easing: cssCurve(curve) };
    const moves = [...new Set([to, beside])].flatMap((page) => {
      const element = pageIn(box, page);
      const from = placeOf(to + distance.current - page);
      return element ? [element.animate([from, placeOf(to - page)], timing)] : [];
    });
    distance.current = 0;
    for (const page of [to, beside]) pageIn(box, page)?.removeAttribute('style');
    return (turn.current = { to, moves });
  };

  useLayoutEffect(() => {
    const { at, beside } = shown;
    if (beside === null || isHeld.current) return;
    const isMoving = turn.current?.to === at; // since the finger let go
    if (!isMoving && distance.current === 0) distance.current = beside < at ? -1 : 1;
    const { moves } = (isMoving && turn.current) || begin(at, beside);
    void Promise.all(moves.map(({ finished }) => finished)).then(
      () => {
        turn.current = null;
        show((now) => (now === shown ? { at, beside: null } : now));
      },
      () => {}, // another one has begun
    );
  }, [shown]); // oxlint-disable-line react/exhaustive-deps -- a change of the motion begins no new one

  const hold = (event: PointerEvent<HTMLElement>) =>
    followSwipe(event, {
      moved(pixels) {
        const { current, pageCount } = latest.current;
        const width = box.current?.offsetWidth ?? 1;
        const beside = current - Math.sign(pixels);
        const hasNext = beside >= 0 && beside < pageCount;
        if (!isHeld.current) stop();
        isHeld.current = true;
        distance.current = hasNext ? -pixels / width : rubberBand(-pixels / width, 0.2);
        if (hasNext) show((now) => (now.beside === beside ? now : { at: now.at, beside }));
        for (const page of [current, beside]) {
          const element = pageIn(box, page);
          if (element) Object.assign(element.style, placeOf(current + distance.current - page));
        }
      },
      released(velocity) {
        const { current, pageCount, onPageChanged } = latest.current;
        isHeld.current = false;
        const turned = turnOf(distance.current, -velocity / (box.current?.offsetWidth ?? 1));
        const target = current + turned;
        if (turned !== 0 && target >= 0 && target < pageCount) {
          distance.current -= turned;
          // It moves on from the finger at once; what else changes is drawn meanwhile.
          const moving = begin(target, current).moves.map(({ ready }) => ready);
          void Promise.allSettled(moving).then(() => onPageChanged(target));
        } else {
          show(({ at, beside }) => ({ at, beside: beside ?? at }));
        }
      },
    });
  return { box, shown, hold };
}

const pageIn = (box: RefObject<HTMLElement | null>, index: number) =>
  box.current?.querySelector<HTMLElement>(`:scope > [data-step="${index}"]`) ?? null;

/** The page that is left trails behind and fades; the next one comes to meet it. */
const placeOf = (away: number) => ({
  transform: `translateX(${away * -28}%)`,
  opacity: String(Math.max(0, Math.min(1, away < 0 ? 1 + away : 1 - 0.7 * away))),
});

/** Half of the way, or a throw: one page on, or one back. */
function turnOf(distance: number, velocity: number): -1 | 0 | 1 {
  const end = distance + velocity * 0.2;
  if (Math.abs(end) < 0.5 || Math.sign(end) !== Math.sign(distance)) return 0;
  return end > 0 ? 1 : -1;
}
