import { useEffect } from 'react';

import { clockProvider } from '../platform/clock';
import { usePageInFront } from '../router/page-in-front';
import { useNotifier, useWatch } from '../state/react';
import { activeTourProvider } from './active-tour';
import type { TourId } from './tour-catalogue';
import { useTourComes } from './wanted-tours';

/** Until the page has come to rest (ms): the learner sees it first. */
const pause = 400;

/**
 * Starts a tour when its page comes to the front, until the learner has seen it. Pages stay mounted,
 * so that opening and leaving them is not the same as their first and last drawing.
 */
export function TourLauncher({ tour }: { tour: TourId }) {
  const isInFront = usePageInFront();
  const comes = useTourComes(tour);
  const [, active] = useNotifier(activeTourProvider);
  const clock = useWatch(clockProvider);
  useEffect(() => {
    if (!isInFront || !comes) return undefined;
    const cancel = clock.after(pause, () => active.startTour(tour));
    return () => {
      cancel();
      active.dismissTour(tour);
    };
  }, [isInFront, comes, active, clock, tour]);
  return null;
}
