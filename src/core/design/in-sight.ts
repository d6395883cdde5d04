import { startTransition, useEffect, useState, type RefObject } from 'react';

import { usePageInFront } from '../router/page-in-front';

/** Whether any of it can be seen well: nothing lies over its page, and it is not scrolled away. */
export function useInSight(element: RefObject<Element | null>): boolean {
  const isInFront = usePageInFront();
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    if (!element.current) return undefined;
    const watch = new IntersectionObserver((changes) =>
      setNear(changes.at(-1)?.isIntersecting ?? false),
    );
    watch.observe(element.current);
    return () => watch.disconnect();
  }, [element]);
  return isInFront && isNear;
}

/**
 * For a part of a list of thousands, which would fill the memory: null while it is to be drawn, else the
 * height to keep free for it. `first` holds until its place is known. `ahead`: how far (px) above and below the
 * screen it is drawn; with several screens a quick finger meets no gap.
 */
export function useFreeHeight(
  element: RefObject<Element | null>,
  first: number | null,
  ahead = 6000,
): number | null {
  const [height, setHeight] = useState(first);
  useEffect(() => {
    if (!element.current) return undefined;
    const margin = `${ahead}px 0px`;
    const watch = new IntersectionObserver(
      (changes) => {
        const { isIntersecting = true, boundingClientRect } = changes.at(-1) ?? {};
        const isCovered = boundingClientRect?.height === 0; // then its page comes back as it was
        if (isCovered) return;
        startTransition(() => setHeight(isIntersecting ? null : (boundingClientRect?.height ?? 0)));
      },
      { rootMargin: margin, scrollMargin: margin },
    );
    watch.observe(element.current);
    return () => watch.disconnect();
  }, [element, ahead]);
  return height;
}
