import { useCopyDensity } from '../design/density';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import { useWatch } from '../state/react';
import type { TourId } from './tour-catalogue';
import { tourLedgerProvider } from './tour-ledger';

/** The tours that the learner has asked for. */
class WantedTours extends Notifier<ReadonlySet<TourId>> {
  build(): ReadonlySet<TourId> {
    return new Set();
  }

  add(id: TourId): void {
    this.state = new Set([...this.state, id]);
  }
}

export const wantedTours = provider(
  'wantedTours',
  controller(() => new WantedTours()),
);

/** Whether a tour begins when its page is opened next. Who wants few words has to ask for it. */
export function useTourComes(id: TourId): boolean {
  const isSeen = useWatch(tourLedgerProvider, (seen) => seen.has(id));
  const isWanted = useWatch(wantedTours, (wanted) => wanted.has(id));
  const isLean = useCopyDensity() === 'lean';
  return !isSeen && (isWanted || !isLean);
}
