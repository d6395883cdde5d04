import { useLayoutEffect } from 'react';

import { usePageShown } from '../../router/context';

/** While the page is shown, notices stand above what it has at its lower edge, so many pixels high. */
export function useRoomBelowNotices(height: number): void {
  const isShown = usePageShown();
  useLayoutEffect(() => {
    if (!isShown) return;
    const { style } = document.documentElement;
    style.setProperty('--below-notices', `${height}px`);
    return () => void style.removeProperty('--below-notices');
  }, [isShown, height]);
}
