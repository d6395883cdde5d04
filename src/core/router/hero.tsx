import { useContext, useLayoutEffect, useRef, type ReactNode } from 'react';

import { Presence } from './context';

interface Place {
  readonly element: HTMLElement;
  readonly page: number;
}
const heroes = new Map<string, Set<Place>>();

/** Flies to the element with the same tag on the next page. */
export function Hero({ tag, children }: { tag: string; children: ReactNode }) {
  const element = useRef<HTMLSpanElement>(null);
  const { id: page } = useContext(Presence);
  useLayoutEffect(() => {
    if (!element.current) return;
    const place = { element: element.current, page };
    const places = heroes.get(tag) ?? new Set();
    heroes.set(tag, places.add(place));
    return () => {
      places.delete(place);
      if (places.size === 0) heroes.delete(tag);
    };
  }, [tag, page]);
  return (
    <span ref={element} style={{ display: 'inline-block' }}>
      {children}
    </span>
  );
}

export interface Flight {
  readonly name: string;
  readonly from: HTMLElement;
  readonly to: HTMLElement;
}

/** The heroes that two pages have in common. */
export function flightsBetween(from: number, to: number): readonly Flight[] {
  return [...heroes].flatMap(([tag, places]) => {
    const start = [...places].find(({ page }) => page === from);
    const end = [...places].find(({ page }) => page === to);
    return start && end
      ? [{ name: CSS.escape(`hero-${tag}`), from: start.element, to: end.element }]
      : [];
  });
}
