import { endsSession } from '../network/consequences';
import { ApiFailure, err, Ok, type Result } from '../network/failure';
import { clockProvider } from '../platform/clock';
import { inTime } from '../platform/in-time';
import { onResume } from '../platform/lifecycle';
import { appLog } from '../platform/log';
import { whenOnline } from '../platform/online';
import { ownPrefs, prefsProvider } from '../platform/prefs';
import { sessionLineProvider } from '../platform/windows';
import { preferencesProvider, type PreferencesState } from '../preferences/preferences';
import { parseTime, type Duration, type Time } from '../records/time';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import type { Ref } from '../state/ref';
import { accountIdOf, AccountBlock, isSignedOut, Session, type Account } from './account';
import { SignInAdoption } from './adoption';
import { apiClientProvider } from './api';
import { authRepositoryProvider, type MeOutcome } from './auth-repository';
import { forgetCompletedTours } from './completed-tours';
import { keepApart } from './keep-apart';
import { keptSignInProvider, type Kept, type KeptSignIn } from './kept-sign-in';
import { markDeleted } from './last-account';

/** How long after a refresh another one is not worth a request. */
const pause: Duration = 30_000;

/** How long the first page waits for a device that is slow to say who was signed in. */
const patience: Duration = 2000;

/**
 * Knows who is signed in. Every sign-in and sign-out raises `generation`: what began under an older
 * number belongs to somebody who has left, and is dropped wherever it arrives.
 */
class SessionController extends Notifier<Session> {
  generation = 0;
  private lastRefreshAt: Time = -Infinity;
  private inFlightRefresh: { readonly generation: number; readonly done: Promise<void> } | null =
    null;
  /** What a learner had chosen who was signed in before this run. */
  private restoredChoices: PreferencesState | undefined;
  /** The account that the server has confirmed in this run. */
  private confirmedId: string | null = null;

  /** The other windows have not heard yet of who has signed in here. */
  private isUntold = false;
  private following: Promise<void> = Promise.resolve();

  /** What has to reach the account before its token is gone. */
  private readonly farewells = new Set<() => Promise<unknown>>();

  private setRestored = () => {};
  /** Done as soon as the device has said who was signed in last. */
  readonly restored = new Promise<void>((done) => {
    this.setRestored = done;
  });

  build(): Session {
    const { ref } = this;
    queueMicrotask(() => void this.startSession());
    ref.onDispose(ref.read(clockProvider).after(patience, this.setRestored));
    const resume = () => void this.refreshWhileUnconfirmed();
    whenOnline(ref, resume);
    if (typeof document !== 'undefined') ref.onDispose(onResume(resume));
    ref.onDispose(ref.read(sessionLineProvider).listen(() => this.follow()));
    ref.read(apiClientProvider).onAccountFailure = () => {
      if (!isSignedOut(this.state)) void this.refreshSession();
    };
    return Session.resolving();
  }

  /** Asks the server who is signed in. Callers at the same time share one answer. */
  refreshSession(force = false): Promise<void> {
    if (this.inFlightRefresh?.generation === this.generation) return this.inFlightRefresh.done;
    // The clock may have been set back.
    if (!force && Math.abs(this.now - this.lastRefreshAt) < pause) return Promise.resolve();
    const { generation } = this;
    const running = { generation, done: this.performRefresh(generation) };
    this.inFlightRefresh = running;
    void running.done.finally(() => {
      if (this.inFlightRefresh === running) this.inFlightRefresh = null;
    });
    return running.done;
  }

  /** After a change to the account: an answer that is on its way may know nothing of it. */
  async refreshAccount(): Promise<void> {
    await this.inFlightRefresh?.done;
    await this.refreshSession(true);
  }

  /** Begins the session of a new token. Ends well once it is known whose token that is. */
  async acceptSessionToken(token: string): Promise<Result<null>> {
    const generation = this.leave();
    this.isUntold = true;
    await this.kept.write(token);
    if (!this.isCurrent(generation)) return err(ApiFailure.cancelled());
    await this.refreshSession(true);
    if (this.isUntold) this.tellOtherWindows();
    return outcomeOf(this.state);
  }

  /** Signs in with the code that an outside provider's page has sent back. */
  async exchangeSignInCode(code: string): Promise<Result<null>> {
    const { generation } = this;
    const answer = await this.ref.read(authRepositoryProvider).postMobileExchange(code);
    if (answer.is === 'Err') return answer;
    if (!this.isCurrent(generation)) return err(ApiFailure.cancelled());
    return this.acceptSessionToken(answer.value);
  }

  /** The learner leaves. What they have just changed is sent first, as far as that is quick. */
  async signOut(): Promise<void> {
    const { generation } = this;
    if (this.farewells.size > 0) {
      const sent = Promise.all([...this.farewells].map((send) => send()));
      await inTime(this.ref.read(clockProvider), sent);
    }
    if (this.isCurrent(generation)) await this.endSession();
  }

  /** Runs when the learner signs out, while the account can still be told. Gives the way to end that. */
  beforeSignOut(send: () => Promise<unknown>): () => void {
    this.farewells.add(send);
    return () => void this.farewells.delete(send);
  }

  /** The account is gone, or its token: there is nobody left to tell anything. */
  async endSession(): Promise<void> {
    const generation = this.leave();
    const isEmpty = await this.kept.clear();
    if (!this.isCurrent(generation)) return;
    this.state = Session.guest();
    if (isEmpty) this.tellOtherWindows();
    else this.follow();
  }

  /** For failures that say that the account cannot be used any more; all others change nothing. */
  async handleAccountFailure(failure: ApiFailure): Promise<void> {
    if (failure.is === 'banned' || failure.is === 'suspended') await this.blockAccount(failure);
    else if (endsSession(failure)) await this.endSession();
  }

  isSignedIn({ id }: Account): boolean {
    return this.ref.alive && accountIdOf(this.state) === id;
  }

  isCurrent(generation: number): boolean {
    return this.ref.alive && generation === this.generation;
  }

  private async startSession(): Promise<void> {
    const { generation } = this;
    const found = await this.kept.find();
    if (!this.isCurrent(generation)) return;
    await this.restore(found);
  }

  private async restore(found: Kept | null): Promise<void> {
    const account = found?.account ?? null;
    keepApart(this.ref.read(prefsProvider), account?.id ?? null);
    this.state = account
      ? Session.active({ account })
      : found
        ? Session.resolving()
        : Session.guest();
    if (account) this.restoredChoices = this.ref.read(preferencesProvider);
    this.setRestored();
    if (found) await this.refreshSession(true);
  }

  private async performRefresh(generation: number): Promise<void> {
    const outcome = await this.ref.read(authRepositoryProvider).fetchMe();
    if (!this.isCurrent(generation)) return;
    this.lastRefreshAt = this.now;
    await this.apply(outcome, generation);
  }

  private async apply(outcome: MeOutcome, generation: number): Promise<void> {
    if (outcome.action === 'logout') {
      const id = accountIdOf(this.state);
      if (outcome.isDeleted && id !== null) markDeleted(this.ref.read(prefsProvider), id);
      return this.endSession();
    }
    if (outcome.action === 'setUser') return this.applySignedInAccount(outcome, generation);
    const { failure } = outcome;
    if (endsSession(failure)) return this.handleAccountFailure(failure);
    if (this.state.is === 'resolving') this.state = Session.resolving({ failure });
  }

  private async applySignedInAccount(
    { account, data }: MeOutcome & { readonly action: 'setUser' },
    generation: number,
  ): Promise<void> {
    const isNew = this.confirmedId !== account.id;
    const adoption = isNew ? new SignInAdoption(this.ref, account, this) : null;
    await completed(adoption?.beforeSignIn());
    if (!this.isCurrent(generation)) return;
    // Before anybody is shown: a page that is opened right after has to find them.
    await this.kept.confirm(data);
    if (!this.isCurrent(generation)) return;
    adoption?.takeOver();
    this.confirmedId = account.id;
    this.state = Session.active({ account });
    adoption?.settleIn(this.restoredChoices);
    // The answer has arrived. Who needs a newer one does not have to wait for the steps that follow.
    this.inFlightRefresh = null;
    if (this.isUntold) this.tellOtherWindows();
    await completed(adoption?.afterSignIn());
  }

  private async blockAccount({ is: kind, until, reason }: BlockingFailure): Promise<void> {
    const generation = this.leave();
    await this.kept.clear();
    if (!this.isCurrent(generation)) return;
    const end = until === null ? null : parseTime(until);
    this.state = Session.blocked({ block: new AccountBlock({ kind, until: end, reason }) });
    this.tellOtherWindows();
  }

  /** Nothing of the last learner may be sent with the token of the next, or without any. */
  private leave(): number {
    // Who has only tried to sign in is a guest, and keeps what a guest has chosen.
    if (this.state.is === 'active') this.forgetLearner();
    const generation = this.begin();
    this.state = Session.resolving();
    return generation;
  }

  private begin(): number {
    this.generation++;
    this.confirmedId = null;
    this.restoredChoices = undefined;
    this.lastRefreshAt = -Infinity;
    this.ref.read(apiClientProvider).resetApiClient();
    return this.generation;
  }

  /** Started without a connection: somebody has to ask again. */
  private async refreshWhileUnconfirmed(): Promise<void> {
    const isUnconfirmed = accountIdOf(this.state) !== null && this.confirmedId === null;
    const hasFailed = this.state.is === 'resolving' && this.state.failure !== null;
    if (isUnconfirmed || hasFailed) await this.refreshSession(true);
  }

  /** What they have chosen and seen is on their account, or waits to reach it: it comes back with them. */
  private forgetLearner(): void {
    this.ref.control(preferencesProvider).forgetSyncedPreferences();
    forgetCompletedTours(this.ref.read(ownPrefs));
  }

  private tellOtherWindows(): void {
    this.isUntold = false;
    this.ref.read(sessionLineProvider).tell('changed');
  }

  private follow(): void {
    this.following = this.following.then(() => this.followOtherWindow());
  }

  /** Until the device has said who is there, this window goes on with who is here, and with their token. */
  private async followOtherWindow(): Promise<void> {
    const { generation } = this;
    const follow = await this.kept.reload();
    if (!this.isCurrent(generation)) return;
    this.begin();
    this.ref.invalidate(preferencesProvider);
    void this.restore(follow());
  }

  private get kept(): KeptSignIn {
    return this.ref.read(keptSignInProvider);
  }

  private get now(): Time {
    return this.ref.read(clockProvider).now();
  }
}

/** A device that cannot store anything must not keep its learner from signing in. */
async function completed(steps: Promise<void> | undefined): Promise<void> {
  try {
    await steps;
  } catch (error) {
    appLog.severe('A step of the sign-in did not complete', error);
  }
}

type BlockingFailure = ApiFailure & { readonly is: 'banned' | 'suspended' };

function outcomeOf(session: Session): Result<null> {
  if (session.is === 'active' || session.is === 'blocked') return Ok(null);
  const failure = session.is === 'resolving' ? session.failure : null;
  return err(failure ?? ApiFailure.server({ detail: 'The new session was refused.' }));
}

export const sessionProvider = provider(
  'sessionProvider',
  controller(() => new SessionController()),
);

/** Tells whose texts the device shows, for `ownerProvider`. */
export const currentOwner = (ref: Ref): string | null => ref.watch(sessionProvider, accountIdOf);
