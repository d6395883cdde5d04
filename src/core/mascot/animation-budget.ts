import { performanceProfile, type PerformanceProfile } from '../platform/performance-profile';
import { touchedWithin } from '../platform/touched-within';
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';
import { provider } from '../state/provider';

/** How lively a mascot is, by its pose and by what the device can bear. */
export const LifeMode = enumeration('LifeMode', ['full', 'blinkOnly', 'off']);
export type LifeMode = OneOf<typeof LifeMode>;

/** How long (ms) a mascot lives on after the last touch. */
const patience = 20_000;

type Slots = Pick<PerformanceProfile, 'mascotFullSlots' | 'mascotBlinkSlots'>;

interface Mascot {
  readonly told: (grant: LifeMode) => void;
}

/** Says how lively each mascot on screen may be. Those that came first keep their life longest. */
export class MascotAnimationBudget {
  /** Otherwise who has nothing to finish stands still. */
  isWatched = true;
  private readonly mascots = new Set<Mascot>();

  constructor(private slots: Slots) {}

  /** Tells the mascot its share, now and whenever that may have changed. Returns the way to leave. */
  register(told: Mascot['told']): () => void {
    const mascot = { told };
    this.mascots.add(mascot);
    this.rebalance();
    return () => {
      if (this.mascots.delete(mascot)) this.rebalance();
    };
  }

  configure(slots: Slots): void {
    this.slots = slots;
    this.rebalance();
  }

  changeWatched(isWatched: boolean): void {
    this.isWatched = isWatched;
    this.rebalance();
  }

  private rebalance(): void {
    for (const [place, { told }] of Array.from(this.mascots).entries()) told(this.grantAt(place));
  }

  private grantAt(place: number): LifeMode {
    if (place < this.slots.mascotFullSlots) return 'full';
    return place < this.slots.mascotBlinkSlots ? 'blinkOnly' : 'off';
  }
}

export const mascotAnimationBudgetProvider = provider('mascotAnimationBudget', (ref) => {
  const budget = new MascotAnimationBudget(ref.read(performanceProfile));
  ref.listen(performanceProfile, (profile) => budget.configure(profile));
  ref.listen(touchedWithin(patience), (isTouched) => budget.changeWatched(isTouched));
  return budget;
});
