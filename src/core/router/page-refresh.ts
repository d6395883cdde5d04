import { useEffect, useEffectEvent } from 'react';

import { onResume } from '../platform/lifecycle';
import { usePageShown } from './context';

/** Runs whenever the page comes to the front again: much may have changed meanwhile. */
export function useWhenShown(run: () => void): void {
  const isShown = usePageShown();
  const refresh = useEffectEvent(run);
  useEffect(() => {
    if (!isShown) return;
    refresh();
    return onResume(() => refresh());
  }, [isShown]);
}
