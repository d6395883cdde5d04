import type { Session } from '../account/account';
import {
  forgetCompletedTours,
  keepCompletedTours,
  mergeCompletedTours,
  readCompletedTours,
} from '../account/completed-tours';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import { tourCompletion, tourReset } from '../data/outbox/account-changes';
import type { Change } from '../data/outbox/queued-change';
import { outboxProvider } from '../data/sync/providers';
import { clockProvider } from '../platform/clock';
import { ownPrefs, type Prefs } from '../platform/prefs';
import { isoText } from '../records/time';
import { controller, Notifier } from '../state/notifier';
import type { TourId } from './tour-catalogue';

type Tours = ReadonlyMap<string, string>;

/** The tours that are done, with the time: what this device knows, and what the account knows. */
class TourLedger extends Notifier<Tours> {
  private own!: Prefs;
  private onAccount!: Tours;

  build(): Tours {
    this.onAccount = this.ref.watch(sessionProvider, accountTours);
    this.own = this.ref.watch(ownPrefs);
    return doneAmong(mergeCompletedTours(readCompletedTours(this.own), this.onAccount));
  }

  async markTourCompleted(id: TourId): Promise<void> {
    this.keep(id, isoText(this.ref.read(clockProvider).now()));
    await this.tellAccount(tourCompletion(id));
  }

  /** Its page shows it again. */
  async resetTourCompletion(id: TourId): Promise<void> {
    this.keep(id, '');
    await this.tellAccount(tourReset(id));
  }

  /** The account has forgotten them all. */
  clear(): void {
    forgetCompletedTours(this.own);
    this.state = new Map();
  }

  private keep(id: TourId, at: string): void {
    const own = new Map([...readCompletedTours(this.own), [id, at]]);
    const tours = mergeCompletedTours(own, this.onAccount);
    // What is to be shown again stays so, though the account may be only about to hear that it was done.
    keepCompletedTours(this.own, new Map([...own, ...tours]));
    this.state = doneAmong(tours);
  }

  private async tellAccount(change: Change): Promise<void> {
    const { ref } = this;
    if (ref.read(sessionProvider).is !== 'active') return;
    await ref.read(outboxProvider).deliver(change);
  }
}

const doneAmong = (tours: Tours): Tours => new Map([...tours].filter(([, at]) => at !== ''));

const accountTours = (session: Session): Tours =>
  session.is === 'active' ? session.account.completedTours : new Map();

export const tourLedgerProvider = provider(
  'tourLedgerProvider',
  controller(() => new TourLedger()),
);
