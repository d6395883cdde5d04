import { useEffect, useEffectEvent } from 'react';

import { usePageInFront } from './page-in-front';

/** What keys do anywhere on a page, as long as nothing lies over it. */
export function usePageKeys(onPress: (event: KeyboardEvent) => void): void {
  const isInFront = usePageInFront();
  const press = useEffectEvent(onPress);
  useEffect(() => {
    if (!isInFront) return undefined;
    document.addEventListener('keydown', press);
    return () => document.removeEventListener('keydown', press);
  }, [isInFront]);
}
