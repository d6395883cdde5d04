import type { Session } from '../account/account';
import { authRepositoryProvider } from '../account/auth-repository';
import {
  readCompletedTours,
  forgetCompletedTours,
  keepCompletedTours,
} from '../account/completed-tours';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import { clockProvider } from '../platform/clock';
import { appLog } from '../platform/log';
import { ownPrefs, type Prefs } from '../platform/prefs';
import { isoText } from '../records/time';
import { controller, Notifier } from '../state/notifier';
import type { TourId } from './tour-catalogue';

/** The tours that are done, with the time: what this device knows, and what the account knows. */
export class TourLedger extends Notifier<ReadonlyMap<string, string>> {
  private own!: Prefs;

  build(): ReadonlyMap<string, string> {
    const { ref } = this;
    const onAccount = ref.watch(sessionProvider, accountTours);
    this.own = ref.watch(ownPrefs);
    const tours = [...readCompletedTours(this.own), ...onAccount];
    return new Map(tours.filter(([id, at]) => id !== '' && at !== ''));
  }

  isTourPending(id: TourId): boolean {
    return !this.state.has(id);
  }

  async markTourCompleted(id: TourId): Promise<void> {
    const now = isoText(this.ref.read(clockProvider).now());
    this.keep(new Map([...this.state, [id, now]]));
    await this.syncTourCompletion(id, false);
  }

  /** Its page shows it again. */
  async resetTourCompletion(id: TourId): Promise<void> {
    this.keep(new Map([...this.state].filter(([one]) => one !== id)));
    await this.syncTourCompletion(id, true);
  }

  /** The account has forgotten them all. */
  clear(): void {
    forgetCompletedTours(this.own);
    this.state = new Map();
  }

  private keep(tours: ReadonlyMap<string, string>): void {
    keepCompletedTours(this.own, tours);
    this.state = tours;
  }

  /** What does not arrive is told at the next start. */
  private async syncTourCompletion(id: TourId, isRemoved: boolean): Promise<void> {
    if (this.ref.read(sessionProvider).is !== 'active') return;
    const repository = this.ref.read(authRepositoryProvider);
    const answer = await (isRemoved
      ? repository.deleteTourCompletion(id)
      : repository.postTourCompletion(id));
    if (answer.is === 'Err') appLog.fine(`the account copy of tour "${id}" did not move`);
  }
}

const accountTours = (session: Session): ReadonlyMap<string, string> =>
  session.is === 'active' ? session.account.completedTours : new Map();

export const tourLedgerProvider = provider(
  'tourLedgerProvider',
  controller(() => new TourLedger()),
);
