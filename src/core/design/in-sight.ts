import { useEffect, useState, type RefObject } from 'react';

import { usePageShown } from '../router/context';

/** Whether any of it can be seen: the page is not covered, and not scrolled elsewhere. */
export function useInSight(element: RefObject<Element | null>): boolean {
  const isShown = usePageShown();
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    if (!element.current) return undefined;
    const watch = new IntersectionObserver((changes) =>
      setNear(changes.at(-1)?.isIntersecting ?? false),
    );
    watch.observe(element.current);
    return () => watch.disconnect();
  }, [element]);
  return isShown && isNear;
}
