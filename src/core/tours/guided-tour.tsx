import { useEffect } from 'react';

import { useLayer } from '../router/layers';
import { useNotifier } from '../state/react';
import type { TourId } from './tour-catalogue';
import { tourControllerProvider } from './tour-controller';
import { TourOverlay } from './tour-overlay';

/** A tour that runs. Back and Escape put it off; only its own buttons end it for good. */
export function GuidedTour({ id }: { id: TourId }) {
  const [state, controller] = useNotifier(tourControllerProvider(id));
  const dismiss = () => controller.putOffTour();
  useLayer('tour', dismiss);
  useEffect(() => {
    const follow = () => controller.followAnchor();
    addEventListener('resize', follow);
    return () => removeEventListener('resize', follow);
  }, [controller]);
  return (
    <TourOverlay
      state={state}
      next={() => controller.nextTourStep()}
      back={() => controller.previousTourStep()}
      skip={() => controller.skipTour()}
      onDismiss={dismiss}
    />
  );
}
