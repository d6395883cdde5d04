import type { Session } from '../account/account';
import {
  readCompletedTours,
  forgetCompletedTours,
  keepCompletedTours,
} from '../account/completed-tours';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import type { Change } from '../data/outbox/queued-change';
import { outboxProvider } from '../data/sync/providers';
import { clockProvider } from '../platform/clock';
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
    if (ref.read(sessionProvider).is === 'active') void this.forgetResetTours();
    const tours = [...readCompletedTours(this.own), ...onAccount];
    return new Map(tours.filter(([id, at]) => id !== '' && at !== ''));
  }

  async markTourCompleted(id: TourId): Promise<void> {
    const now = isoText(this.ref.read(clockProvider).now());
    this.keep(new Map([...this.state, [id, now]]));
    await this.tellAccount({ path: `${pathOf(id)}/complete` });
  }

  /** Its page shows it again. */
  async resetTourCompletion(id: TourId): Promise<void> {
    this.keep(new Map([...this.state].filter(([one]) => one !== id)));
    await this.tellAccount({ path: pathOf(id), method: 'DELETE' });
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

  private async tellAccount(change: Pick<Change, 'path' | 'method'>): Promise<void> {
    const { ref } = this;
    if (ref.read(sessionProvider).is !== 'active') return;
    await ref.read(outboxProvider).deliver({ kind, ...change });
  }

  /** The account does not know yet that they are to be shown again. */
  private async forgetResetTours(): Promise<void> {
    const { ref } = this;
    const told = await ref.read(outboxProvider).waiting(kind);
    if (!ref.alive) return;
    const last = new Map(told.map(({ path, method }) => [path.replace(/\/complete$/, ''), method]));
    const left = [...this.state].filter(([id]) => last.get(pathOf(id)) !== 'DELETE');
    if (left.length < this.state.size) this.keep(new Map(left));
  }
}

const kind = 'user.tour';
const pathOf = (id: string): string => `/api/user/tours/${encodeURIComponent(id)}`;

const accountTours = (session: Session): ReadonlyMap<string, string> =>
  session.is === 'active' ? session.account.completedTours : new Map();

export const tourLedgerProvider = provider(
  'tourLedgerProvider',
  controller(() => new TourLedger()),
);
