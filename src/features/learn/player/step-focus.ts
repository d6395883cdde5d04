import { useEffect, useRef, type RefObject } from 'react';

import { whenDrawn } from '../../../core/platform/when-drawn';

/** Who has pressed "Continue" by keyboard or screen reader goes on at the title of the new step. */
export function useStepFocus(box: RefObject<HTMLElement | null>, current: number): void {
  const last = useRef(current);
  useEffect(() => {
    if (last.current === current) return undefined;
    last.current = current;
    return whenDrawn(() => {
      // The button may already have lost it, where the new step has to be passed first.
      const isLeft = document.activeElement?.matches('body, footer *');
      const step = box.current?.querySelector<HTMLElement>(`[data-step="${current}"]`);
      if (!isLeft || !step) return;
      // What a step is made of may still be loading.
      for (const place of [step, step.querySelector('h2')]) {
        place?.setAttribute('tabindex', '-1');
        place?.focus({ preventScroll: true });
      }
    });
  }, [box, current]);
}
