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

/**
 * Moves between pages that lie beside each other, by a finger or because another one is to be shown.
 * Only their place and opacity change, which the browser does without drawing them again.
 */
export function usePaging({ current, pageCount, onPageChanged }: Paging) {
  const box = useRef<HTMLDivElement>(null);
  const { duration, curve } = useMotion(travelMotion);
  /** How far the view lies from the page shown, in pages. */
  const distance = useRef(0);
  const isHeld = useRef(false);
  const [shown, show] = useState<Shown>({ at: current, beside: null });
  if (shown.at !== current) show({ at: current, beside: shown.at });

  const settle = (at: number, beside: number) => {
    const timing = { duration, easing: cssCurve(curve) };
    const moves = [...new Set([at, beside])].flatMap((page) => {
      const element = pageIn(box, page);
      const from = placeOf(at + distance.current - page);
      return element ? [element.animate([from, placeOf(at - page)], timing)] : [];
    });
    distance.current = 0;
    for (const page of [at, beside]) pageIn(box, page)?.removeAttribute('style');
    void Promise.all(moves.map(({ finished }) => finished)).then(
      () => show((now) => (now.at === at ? { at, beside: null } : now)),
      () => {}, // another one has begun
    );
    return () => moves.forEach((move) => move.cancel());
  };

  useLayoutEffect(() => {
    const { at, beside } = shown;
    if (beside === null || isHeld.current) return undefined;
    // From a swipe on, the page that was held has become the one beside.
    if (distance.current === 0) distance.current = beside < at ? -1 : 1;
    return settle(at, beside);
  }, [shown]); // oxlint-disable-line react/exhaustive-deps -- a change of the motion begins no new one

  const hold = (event: PointerEvent<HTMLElement>) =>
    followSwipe(event, {
      moved(pixels) {
        const width = box.current?.offsetWidth ?? 1;
        const beside = current - Math.sign(pixels);
        const hasNext = beside >= 0 && beside < pageCount;
        isHeld.current = true;
        distance.current = hasNext ? -pixels / width : rubberBand(-pixels / width, 0.2);
        if (hasNext) show((now) => (now.beside === beside ? now : { at: now.at, beside }));
        for (const page of [current, beside]) {
          const element = pageIn(box, page);
          if (element) Object.assign(element.style, placeOf(current + distance.current - page));
        }
      },
      released(velocity) {
        isHeld.current = false;
        const turned = turnOf(distance.current, -velocity / (box.current?.offsetWidth ?? 1));
        const target = current + turned;
        if (turned !== 0 && target >= 0 && target < pageCount) {
          distance.current -= turned;
          onPageChanged(target);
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
