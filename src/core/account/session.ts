import { endsSession } from '../network/consequences';
import type { ApiFailure } from '../network/failure';
import { tokenStoreProvider } from '../network/token-store';
import { clockProvider } from '../platform/clock';
import { networkClassProvider } from '../platform/connectivity';
import { onResume } from '../platform/lifecycle';
import { preferencesProvider } from '../preferences/preferences';
import { parseTime, type Time } from '../records/time';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import { accountIdOf, AccountBlock, Session, type Account } from './account';
import { apiClientProvider } from './api';
import { authRepositoryProvider, type MeOutcome } from './auth-repository';
import { lastAccountProvider } from './last-account';

/** What is done once an account has been confirmed for the first time in a run. */
export const signInStepsProvider = provider<(account: Account) => Promise<void>>(
  'signInStepsProvider',
  () => async () => {},
);

/** How long (ms) after a refresh another one is not worth a request. */
const pause = 30_000;

/**
 * Knows who is signed in. Every sign-in and sign-out raises `generation`: what began under an older
 * number belongs to somebody who has left, and is dropped wherever it arrives.
 */
export class SessionController extends Notifier<Session> {
  generation = 0;
  private refreshedAt: Time = -Infinity;
  private running: { readonly generation: number; readonly done: Promise<void> } | null = null;
  /** The account that the server has confirmed in this run. */
  private confirmedId: string | null = null;

  private setRestored = () => {};
  /** Done as soon as the device has said who was signed in last. */
  readonly restored = new Promise<void>((done) => {
    this.setRestored = done;
  });

  build(): Session {
    const { ref } = this;
    queueMicrotask(() => void this.start().finally(this.setRestored));
    const resume = () => void this.retryWhileUnknown();
    ref.listen(networkClassProvider, resume);
    if (typeof document !== 'undefined') ref.onDispose(onResume(resume));
    return Session.resolving();
  }

  /** Asks the server who is signed in. Callers at the same time share one answer. */
  refreshSession(force = false): Promise<void> {
    if (this.running?.generation === this.generation) return this.running.done;
    const age = this.now - this.refreshedAt;
    if (!force && age >= 0 && age < pause) return Promise.resolve();
    const { generation } = this;
    const running = { generation, done: this.refresh(generation) };
    this.running = running;
    void running.done.finally(() => {
      if (this.running === running) this.running = null;
    });
    return running.done;
  }

  /** Begins the session of a new token. */
  async acceptSessionToken(token: string): Promise<void> {
    const generation = this.begin();
    await this.ref.read(tokenStoreProvider).write(token);
    await this.ref.read(lastAccountProvider).clear();
    if (this.isCurrent(generation)) await this.refreshSession(true);
  }

  async signOut(): Promise<void> {
    const generation = this.begin();
    await this.forgetAccount();
    if (!this.isCurrent(generation)) return;
    this.ref.control(preferencesProvider).forgetSyncedPreferences();
    this.state = Session.guest();
  }

  /** For failures that say that the account cannot be used any more; all others change nothing. */
  async handleAccountFailure(failure: ApiFailure): Promise<void> {
    if (failure.is === 'banned' || failure.is === 'suspended') await this.block(failure);
    else if (endsSession(failure)) await this.signOut();
  }

  isCurrent(generation: number): boolean {
    return this.ref.alive && generation === this.generation;
  }

  private async start(): Promise<void> {
    const { generation, ref } = this;
    const token = await ref.read(tokenStoreProvider).read();
    const account = token ? await ref.read(lastAccountProvider).read() : null;
    if (!this.isCurrent(generation)) return;
    if (!token) this.state = Session.guest();
    else if (account) this.state = Session.active({ account });
    this.setRestored();
    if (token) await this.refreshSession(true);
  }

  private async refresh(generation: number): Promise<void> {
    const outcome = await this.ref.read(authRepositoryProvider).fetchMe();
    if (!this.isCurrent(generation)) return;
    this.refreshedAt = this.now;
    await this.apply(outcome, generation);
  }

  private async apply(outcome: MeOutcome, generation: number): Promise<void> {
    if (outcome.action === 'logout') return this.signOut();
    if (outcome.action === 'setUser')
      return this.confirm(outcome.account, outcome.data, generation);
    const { failure } = outcome;
    if (failure.is === 'banned' || failure.is === 'suspended') return this.block(failure);
    if (this.state.is === 'resolving') this.state = Session.resolving({ failure });
  }

  private async confirm(account: Account, data: unknown, generation: number): Promise<void> {
    const isNew = this.confirmedId !== account.id;
    this.confirmedId = account.id;
    this.state = Session.active({ account });
    await this.ref.read(lastAccountProvider).write(data);
    if (isNew && this.isCurrent(generation)) await this.ref.read(signInStepsProvider)(account);
  }

  private async block(
    failure: ApiFailure & { readonly is: 'banned' | 'suspended' },
  ): Promise<void> {
    const generation = this.begin();
    await this.forgetAccount();
    if (!this.isCurrent(generation)) return;
    const until = failure.until === null ? null : parseTime(failure.until);
    const block = new AccountBlock({ kind: failure.is, until, reason: failure.reason });
    this.state = Session.blocked({ block });
  }

  private begin(): number {
    this.generation++;
    this.confirmedId = null;
    this.refreshedAt = -Infinity;
    this.ref.read(apiClientProvider).reset();
    return this.generation;
  }

  private async forgetAccount(): Promise<void> {
    await Promise.all([
      this.ref.read(tokenStoreProvider).clear(),
      this.ref.read(lastAccountProvider).clear(),
    ]);
  }

  /** Started without a connection and without a remembered account: somebody has to ask again. */
  private async retryWhileUnknown(): Promise<void> {
    const isUnconfirmed = accountIdOf(this.state) !== null && this.confirmedId === null;
    const hasFailed = this.state.is === 'resolving' && this.state.failure !== null;
    if (isUnconfirmed || hasFailed) await this.refreshSession(true);
  }

  private get now(): Time {
    return this.ref.read(clockProvider).now();
  }
}

export const sessionProvider = provider(
  'sessionProvider',
  controller(() => new SessionController()),
);
