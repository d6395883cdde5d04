import { useEffect, useEffectEvent, useRef } from 'react';

import { useWatch } from '../../state/react';
import { syncStatus } from '../sync/providers';

/** Runs when all changes that waited on this device have reached the server: it has news now. */
export function useWhenSent(run: () => void): void {
  const pending = useWatch(syncStatus, (status) => status?.pending ?? 0);
  const before = useRef(pending);
  const sent = useEffectEvent(run);
  useEffect(() => {
    if (pending === 0 && before.current > 0) sent();
    before.current = pending;
  }, [pending]);
}
