import { useEffect, useEffectEvent } from 'react';

import { syncStatus } from '../../../core/data/sync/providers';
import { grace } from '../../../core/records/utc-day';
import { usePageShown } from '../../../core/router/context';
import { useWhenShown } from '../../../core/router/page-refresh';
import { useNotifier, useScope, useWatch } from '../../../core/state/react';
import { reviewLineProvider } from '../data/review-line';
import { nextNewsOf, totalDueCount } from './flashcard-hub';
import { reviewHubControllerProvider } from './review-hub-controller';

/**
 * The hub, counted anew whenever the page comes to the front again, as much may have been studied
 * meanwhile, when the reviews that waited for a connection have been sent, and when more can be studied.
 */
export function useFreshHub() {
  const scope = useScope();
  const isShown = usePageShown();
  const hub = useNotifier(reviewHubControllerProvider);
  const [{ queued, hub: counted }] = hub;
  const { clock, now } = useWatch(reviewLineProvider);
  const news = nextNewsOf(counted);
  const isSent = useWatch(syncStatus, (status) => status?.pending === 0) && queued > 0;
  const load = () => {
    const { isLoading } = scope.read(reviewHubControllerProvider);
    if (!isLoading) void scope.control(reviewHubControllerProvider).loadReviewHub();
  };
  const loadAnew = useEffectEvent(load);
  useWhenShown(load);
  useEffect(() => {
    if (isShown && isSent) loadAnew();
  }, [isShown, isSent]);
  useEffect(() => {
    if (isShown && news < Infinity) return clock.after(news - now() + grace, () => loadAnew());
  }, [isShown, news, clock, now]);
  return hub;
}

/** Whether a review would have a card. */
export function useHasReviews(): boolean {
  const [{ hub }] = useFreshHub();
  return totalDueCount(hub) > 0;
}
