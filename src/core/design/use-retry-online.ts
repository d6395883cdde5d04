import { useEffect, useEffectEvent, useState } from 'react';

import { connectionProvider, timesOnline } from '../platform/online';
import { useWatch } from '../state/react';

/**
 * For whoever says that something needs a connection: nobody has to press anything once there is one. Where
 * something else has tried again already, that is not said any more by then.
 */
export function useRetryOnline(needsConnection: boolean, retry: (() => void) | undefined): void {
  const times = useWatch(connectionProvider, timesOnline);
  const [before] = useState(times);
  const tryAgain = useEffectEvent(() => {
    if (needsConnection) retry?.();
  });
  useEffect(() => {
    if (times !== before) tryAgain();
  }, [times, before]);
}
