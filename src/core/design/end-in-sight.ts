import { useEffect, useLayoutEffect, useRef, type RefObject } from 'react';

/**
 * For the box that scrolls a conversation. It goes to its end with each `newest`, and whoever is there stays there,
 * whatever grows. For others what they read last stays above the lower edge, also when a keyboard comes.
 */
export function useEndInSight(box: RefObject<HTMLElement | null>, newest: number | null = null) {
  const isAtEnd = useRef(false);
  useLayoutEffect(() => {
    if (newest === null) return;
    isAtEnd.current = true;
    box.current?.scrollTo(0, box.current.scrollHeight);
  }, [box, newest]);
  useEffect(() => (box.current ? keepPlace(box.current, isAtEnd) : undefined), [box]);
}

/** Less than a line: who is as near to the end as that has read it (px). */
const near = 24;

function keepPlace(box: HTMLElement, isAtEnd: { current: boolean }): () => void {
  const measured = () => ({
    top: box.scrollTop,
    height: box.clientHeight,
    length: box.firstElementChild?.clientHeight,
  });
  let last = measured();
  const scrolled = () => {
    const now = measured();
    // Else something has grown meanwhile, and nobody has left the end.
    if (now.height !== last.height || now.length !== last.length) return;
    last = now;
    isAtEnd.current = box.scrollHeight - now.height - now.top < near;
  };
  const watch = new ResizeObserver(() => {
    const { clientHeight: height, scrollHeight } = box;
    if (height === 0) return; // another page lies over it
    if (isAtEnd.current) box.scrollTo(0, scrollHeight);
    else if (height !== last.height) box.scrollTo(0, last.top + last.height - height);
    last = measured();
  });
  for (const one of [box, ...box.children]) watch.observe(one);
  box.addEventListener('scroll', scrolled, { passive: true });
  return () => {
    watch.disconnect();
    box.removeEventListener('scroll', scrolled);
  };
}
