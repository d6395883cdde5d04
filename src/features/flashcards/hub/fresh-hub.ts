import { useEffect } from 'react';

import { onResume } from '../../../core/platform/lifecycle';
import { usePageShown } from '../../../core/router/context';
import { useNotifier, useScope } from '../../../core/state/react';
import { reviewHubControllerProvider } from './review-hub-controller';

/** The hub, counted anew whenever the page comes to the front again: much may have been studied meanwhile. */
export function useFreshHub() {
  const scope = useScope();
  const isShown = usePageShown();
  useEffect(() => {
    if (!isShown) return;
    const load = () => {
      const isLoading = scope.read(reviewHubControllerProvider).isLoading;
      if (!isLoading) void scope.control(reviewHubControllerProvider).loadReviewHub();
    };
    load();
    return onResume(load);
  }, [isShown, scope]);
  return useNotifier(reviewHubControllerProvider);
}
