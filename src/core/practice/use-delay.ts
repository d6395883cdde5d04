import { syncStatus } from '../data/sync/providers';
import { isOffline } from '../platform/online';
import { useWatch } from '../state/react';

/** What the server's word on an answer waits for. Who has used up what a day has waits longer than a moment. */
export function useDelay(): 'line' | 'server' | 'nothing' {
  const offline = useWatch(isOffline);
  const isLate = useWatch(syncStatus, (status) => (status?.late ?? 0) > 0);
  if (offline) return 'line';
  return isLate ? 'server' : 'nothing';
}
