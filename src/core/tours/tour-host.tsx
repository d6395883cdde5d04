import { useEffect, useState, type ComponentType } from 'react';

import { PartBoundary } from '../design/components/broken-part';
import { appLog } from '../platform/log';
import { useNotifier } from '../state/react';
import { activeTourProvider } from './active-tour';
import type { TourId } from './tour-catalogue';

type Tour = ComponentType<{ readonly id: TourId }>;

/** Stands once, above the whole application. What a tour needs is loaded when the first one starts. */
export function TourHost() {
  const [id, active] = useNotifier(activeTourProvider);
  const [Tour, setTour] = useState<Tour | null>(null);
  useEffect(() => {
    if (!id) return;
    import('./guided-tour').then(
      ({ GuidedTour }) => setTour(() => GuidedTour),
      (error: unknown) => {
        appLog.fine(`the "${id}" tour could not start. ${String(error)}`);
        active.dismissTour(id);
      },
    );
  }, [id, active]);
  return (
    <PartBoundary isOptional turn={id} onFault={() => id && active.dismissTour(id)}>
      {id && Tour && <Tour key={id} id={id} />}
    </PartBoundary>
  );
}
