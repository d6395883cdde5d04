import { useEffect, useState, type RefObject } from 'react';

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
