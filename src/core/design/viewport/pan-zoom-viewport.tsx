/*
 * Shows large content through a smaller box and connects the box to its controller. Fingers, wheel
 * and keyboard focus go to the steering, which sets a new view on the controller; the controller
 * then tells draw, which writes the transform straight to the element. A moving view therefore
 * needs no render by React.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef, type ReactNode } from 'react';

import { usePrefersReducedMotion } from '../motion/motion';
import type { Size } from '../painters/painter';
import type { Point } from './bounds';
import { followFingers, placeIn } from './fingers';
import type { PanZoomController } from './pan-zoom-controller';
import { steer } from './steering';

import styles from './pan-zoom-viewport.module.css';

/** Shows a part of something large, to be dragged with one finger and pinched with two. */
export function PanZoomViewport({
  controller,
  contentSize,
  children,
}: {
  controller: PanZoomController;
  /** At scale 1. */
  contentSize: Size;
  children: ReactNode;
}) {
  const viewport = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const isReduced = usePrefersReducedMotion();
  const mayNotMove = useEffectEvent(() => isReduced);
  // Measured anew at each call, so a resized box or a changed contentSize counts from the next
  // movement on, without the listeners being set up again.
  const frame = useEffectEvent(() => ({
    viewport: {
      width: viewport.current?.clientWidth ?? 0,
      height: viewport.current?.clientHeight ?? 0,
    },
    content: contentSize,
  }));

  // A layout effect, so the first transform is in place before the browser paints. Drawing once by
  // hand is needed because subscribe reports only later changes.
  useLayoutEffect(() => {
    const draw = () => {
      const { offset, scale } = controller.view;
      if (!content.current) return;
      // With translate before scale, the offset is in pixels of the viewport and is not multiplied
      // by the scale.
      content.current.style.transform = `translate(${offset.x}px, ${offset.y}px) scale(${scale})`;
    };
    draw();
    return controller.subscribe(draw);
  }, [controller]);

  useEffect(() => {
    const element = viewport.current;
    if (!element) return undefined;
    const steering = steer(
      controller,
      () => frame(),
      () => mayNotMove(),
    );
    // The exponent makes equal turns back and forth cancel out: a deltaY of -100 enlarges by about
    // 1.65, and 100 shrinks by the same factor. preventDefault needs the listener to be registered
    // with passive false.
    const turnWheel = (event: WheelEvent) => {
      event.preventDefault();
      // Browsers report two spread fingers on a touch pad as a wheel with this key.
      if (event.ctrlKey) steering.zoomed(placeIn(element, event), Math.exp(event.deltaY / -200));
      else steering.scrolled({ x: event.deltaX, y: event.deltaY });
    };
    const reveal = ({ target }: FocusEvent) => {
      // What is pressed lies below the finger already, and must not slip away.
      if (target instanceof Element && target.matches(':focus-visible'))
        steering.scrolled(distanceIntoView(element, target));
    };
    const letGo = followFingers(element, steering);
    element.addEventListener('wheel', turnWheel, { passive: false });
    element.addEventListener('focusin', reveal);
    return () => {
      // Ends a running glide, which would otherwise go on setting the controller after the
      // viewport is gone.
      steering.stop();
      letGo();
      element.removeEventListener('wheel', turnWheel);
      element.removeEventListener('focusin', reveal);
    };
  }, [controller]);

  return (
    <div ref={viewport} className={styles.viewport}>
      <div ref={content} className={styles.content} style={contentSize}>
        {children}
      </div>
    </div>
  );
}

/** The browser cannot scroll to what the keyboard reaches here. */
function distanceIntoView(viewport: Element, element: Element): Point {
  // Positive distances lead right and down, and 0 means already in view. An element from 1000 to
  // 1100 in a box from 0 to 300 gives 800, which scrolled then subtracts from the offset.
  const [outer, inner] = [viewport.getBoundingClientRect(), element.getBoundingClientRect()];
  const beyond = (start: number, end: number, from: number, to: number) =>
    start < from ? start - from : Math.max(0, end - to);
  return {
    x: beyond(inner.left, inner.right, outer.left, outer.right),
    y: beyond(inner.top, inner.bottom, outer.top, outer.bottom),
  };
}
