import { useEffect, useState, type ComponentType } from 'react';

import type { TourId } from '../models/tours';
import { appLog } from '../platform/log';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import { useNotifier } from '../state/react';

/** Which tour runs: one at a time, over whatever page is shown. */
class ActiveTour extends Notifier<TourId | null> {
  build(): TourId | null {
    return null;
  }

  /** False where another one runs. */
  startTour(id: TourId): boolean {
    if (this.state) return false;
    this.state = id;
    return true;
  }

  /** Ends it, if it still runs. It begins anew when its page is opened again. */
  dismissTour(id: TourId): void {
    if (this.state === id) this.state = null;
  }
}

export const activeTourProvider = provider(
  'activeTourProvider',
  controller(() => new ActiveTour()),
);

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
  return id && Tour && <Tour key={id} id={id} />;
}
