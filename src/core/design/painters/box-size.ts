/*
 * Gives a ref and the inner size of the element it is put on: 0 by 0 at first, measured once
 * mounted and again when the observer reports a resize, until the component unmounts.
 */
import { useLayoutEffect, useRef, useState, type RefObject } from 'react';

import type { Size } from './painter';

/** The size of an element, for drawings that cannot simply be stretched. */
export function useBoxSize<E extends Element>(): [RefObject<E | null>, Size] {
  const element = useRef<E>(null);
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  useLayoutEffect(() => {
    if (!element.current) return undefined;
    const measure = (box: Element) =>
      setSize(({ width, height }) =>
        width === box.clientWidth && height === box.clientHeight
          ? { width, height }
          : { width: box.clientWidth, height: box.clientHeight },
      );
    // A layout effect runs before the browser paints, so the zeros are replaced unseen.
    measure(element.current);
    const watch = new ResizeObserver(([entry]) => entry && measure(entry.target));
    watch.observe(element.current);
    return () => watch.disconnect();
  }, []);
  return [element, size];
}
