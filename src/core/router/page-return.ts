import { useLayoutEffect, useRef, type RefObject } from 'react';

/**
 * The browser starts the animations of a page anew whenever it is shown again. What has entered once
 * stays where it is; only what turns for ever goes on.
 */
export function usePageReturn(page: RefObject<HTMLElement | null>, isShown: boolean): void {
  const wasShown = useRef(false);
  useLayoutEffect(() => {
    if (!isShown) return;
    if (wasShown.current) finishAnimations(page.current);
    wasShown.current = true;
  }, [page, isShown]);
}

function finishAnimations(page: HTMLElement | null): void {
  for (const animation of page?.getAnimations({ subtree: true }) ?? []) {
    if (animation.effect?.getComputedTiming().endTime !== Infinity) animation.finish();
  }
}
