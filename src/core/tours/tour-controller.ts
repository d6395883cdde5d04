import type { Place } from '../design/painters/spotlight-painter';
import { clockProvider } from '../platform/clock';
import { deepEquals } from '../records/equality';
import { controller, Notifier } from '../state/notifier';
import { family } from '../state/provider';
import { activeTourProvider } from './active-tour';
import { tourAnchors } from './tour-anchor';
import { tourCatalogue, type TourId, type TourStep } from './tour-catalogue';
import { tourLedgerProvider } from './tour-ledger';

export interface TourState {
  readonly step: TourStep;
  readonly index: number;
  readonly count: number;
  /** Where the thing is that the step points at. */
  readonly rect: Place | null;
  /** It is not there yet. */
  readonly waiting: boolean;
}

/** How often it looks where the thing is (ms), and how many times. */
const period = 100;
const looksForMissing = 36;
/** Pages move and scroll for a moment after a step has begun. */
const looksWhileMoving = 12;

/** Leads through the steps of one tour, and finds on the page what they point at. */
class TourController extends Notifier<TourState, TourId> {
  private cancel = () => {};

  build(): TourState {
    this.ref.onDispose(() => this.cancel());
    return this.showTourStep(0);
  }

  nextTourStep(): void {
    const { index, count } = this.state;
    if (index + 1 < count) this.state = this.showTourStep(index + 1);
    else this.finish();
  }

  previousTourStep(): void {
    const { index } = this.state;
    if (index > 0) this.state = this.showTourStep(index - 1);
  }

  /** Who skips a tour has seen enough of it. */
  skipTour(): void {
    this.finish();
  }

  /** It comes again another time. */
  putOffTour(): void {
    this.cancel();
    this.anchors.scrollBack();
    this.ref.control(activeTourProvider).dismissTour(this.key);
  }

  /** The page has another size. */
  followAnchor(): void {
    const { step, rect } = this.state;
    if (step.anchorId && rect) this.follow(step.anchorId);
  }

  private showTourStep(index: number): TourState {
    this.cancel();
    const steps = tourCatalogue[this.key];
    const step = steps[index] ?? steps[0];
    const rect = step.anchorId ? this.anchors.measureTourAnchor(step.anchorId) : null;
    if (step.anchorId) {
      if (rect) this.show(step.anchorId);
      else this.await(step.anchorId);
    }
    return { step, index, count: steps.length, rect, waiting: !!step.anchorId && !rect };
  }

  private await(anchorId: string, looks = looksForMissing): void {
    this.later(() => {
      const rect = this.anchors.measureTourAnchor(anchorId);
      if (rect || looks === 1) this.state = { ...this.state, rect, waiting: false };
      if (rect) this.show(anchorId);
      else if (looks > 1) this.await(anchorId, looks - 1);
    });
  }

  private show(anchorId: string): void {
    this.anchors.ensureTourAnchorVisible(anchorId);
    this.follow(anchorId);
  }

  private follow(anchorId: string, looks = looksWhileMoving): void {
    this.later(() => {
      const rect = this.anchors.measureTourAnchor(anchorId);
      if (rect && !deepEquals(rect, this.state.rect)) this.state = { ...this.state, rect };
      if (looks > 1) this.follow(anchorId, looks - 1);
    });
  }

  private later(run: () => void): void {
    this.cancel();
    this.cancel = this.ref.read(clockProvider).after(period, run);
  }

  private finish(): void {
    void this.ref.control(tourLedgerProvider).markTourCompleted(this.key);
    this.putOffTour();
  }

  private get anchors() {
    return this.ref.read(tourAnchors);
  }
}

export const tourControllerProvider = family(
  'tourControllerProvider',
  controller(() => new TourController()),
);
