import { useEffect } from 'react';

import { screenAwakeProvider } from '../platform/screen-awake';
import { useWatch } from '../state/react';
import { usePageShown } from './context';

/** Keeps the screen on as long as the page is shown: who thinks about an answer touches nothing. */
export function useScreenAwake(): void {
  const awake = useWatch(screenAwakeProvider);
  const isShown = usePageShown();
  useEffect(() => {
    if (!isShown) return;
    awake.hold();
    return () => awake.release();
  }, [awake, isShown]);
}
