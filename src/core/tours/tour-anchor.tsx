import { useLayoutEffect, useRef, type ReactNode } from 'react';

import { scrollBehavior } from '../design/motion/scroll-behavior';
import type { Place } from '../design/painters/spotlight-painter';
import { provider } from '../state/provider';
import { useWatch } from '../state/react';

/** What the steps of the tours point at. Of two with one name the newer counts. */
export class TourAnchorRegistry {
  private readonly boxes = new Map<string, HTMLElement>();
  /** How far each of them was scrolled before a tour did so. */
  private readonly scrolled = new Map<Element, number>();

  putTourAnchor(id: string, box: HTMLElement): () => void {
    this.boxes.set(id, box);
    return () => {
      if (this.boxes.get(id) === box) this.boxes.delete(id);
    };
  }

  /** Where it is on the screen; null while it cannot be seen. */
  measureTourAnchor(id: string): Place | null {
    const { x, y, width, height } = this.find(id)?.getBoundingClientRect() ?? new DOMRect();
    return width > 0 && height > 0 ? { x, y, width, height } : null;
  }

  ensureTourAnchorVisible(id: string): void {
    const thing = this.find(id);
    for (let box = thing?.parentElement; box; box = box.parentElement) {
      if (!this.scrolled.has(box)) this.scrolled.set(box, box.scrollTop);
    }
    thing?.scrollIntoView({ block: 'center', inline: 'center', behavior: scrollBehavior() });
  }

  /** After a tour the learner finds the page as it was. */
  scrollBack(): void {
    for (const [box, top] of this.scrolled) box.scrollTo({ top, behavior: scrollBehavior() });
    this.scrolled.clear();
  }

  private find(id: string): Element | null | undefined {
    return this.boxes.get(id)?.firstElementChild;
  }
}

export const tourAnchors = provider('tourAnchors', () => new TourAnchorRegistry());

/** Lets a step of a tour point at the element inside. Without an id nothing points there. */
export function TourAnchor({ id, children }: { id: string | undefined; children: ReactNode }) {
  const anchors = useWatch(tourAnchors);
  const box = useRef<HTMLSpanElement>(null);
  useLayoutEffect(
    () => (id && box.current ? anchors.putTourAnchor(id, box.current) : undefined),
    [anchors, id],
  );
  return (
    <span ref={box} style={{ display: 'contents' }}>
      {children}
    </span>
  );
}
