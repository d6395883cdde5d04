import { useEffect, useEffectEvent } from 'react';

import { syncStatus } from '../../../core/data/sync/providers';
import { onResume } from '../../../core/platform/lifecycle';
import { usePageShown } from '../../../core/router/context';
import { useNotifier, useScope, useWatch } from '../../../core/state/react';
import { reviewHubControllerProvider } from './review-hub-controller';

/**
 * The hub, counted anew whenever the page comes to the front again, as much may have been studied
 * meanwhile, and when the reviews that waited for a connection have been sent.
 */
export function useFreshHub() {
  const scope = useScope();
  const isShown = usePageShown();
  const hub = useNotifier(reviewHubControllerProvider);
  const [{ queued }] = hub;
  const isSent = useWatch(syncStatus, (status) => status?.pending === 0) && queued > 0;
  const load = useEffectEvent(() => {
    const { isLoading } = scope.read(reviewHubControllerProvider);
    if (!isLoading) void scope.control(reviewHubControllerProvider).loadReviewHub();
  });
  useEffect(() => {
    if (!isShown) return;
    load();
    return onResume(() => load());
  }, [isShown]);
  useEffect(() => {
    if (isShown && isSent) load();
  }, [isShown, isSent]);
  return hub;
}
