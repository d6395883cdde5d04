import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import type { TourId } from './tour-catalogue';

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
