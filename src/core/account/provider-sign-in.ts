import type { UiLocale } from '../models/account';
import { apiFailureCode } from '../network/consequences';
import { ApiFailure } from '../network/failure';
import { authPortalProvider } from '../platform/auth-portal';
import { clockProvider } from '../platform/clock';
import { onResume } from '../platform/lifecycle';
import { appLog } from '../platform/log';
import { whenOnline } from '../platform/online';
import { prefsProvider } from '../platform/prefs';
import { enumeration } from '../records/enumeration';
import { intOrNull } from '../records/json/values';
import { flag, initial, optional, time, type OneOf } from '../records/kinds';
import { record } from '../records/record';
import type { Duration } from '../records/time';
import { controller, RecordController } from '../state/notifier';
import { provider } from '../state/provider';
import { accountIdOf, isSignedOut } from './account';
import { apiClientProvider, apiSettingsProvider } from './api';
import { AuthProviderId, parseAuthCallback, signInUrlFor } from './auth-callback';
import {
  authRepositoryProvider,
  defaultSignInProviders,
  type SignInProviders,
} from './auth-repository';
import { localeControllerProvider } from './locale';
import { sessionProvider } from './session';

/** Why a sign-in through an outside provider did not complete. */
export const SignInProblem = enumeration('SignInProblem', [
  'noBrowser',
  'abandoned',
  'codeRejected',
  'failed',
]);
export type SignInProblem = OneOf<typeof SignInProblem>;

class SignInState extends record('SignInState', {
  /** The browser is open, or its code is being exchanged. */
  isBusy: initial(flag, false),
  provider: optional(AuthProviderId),
  startedAt: optional(time),
  problem: optional(SignInProblem),
  failure: optional(ApiFailure),
}) {}

/** Hears of new accounts, for the statistics. */
export interface SignUpTracker {
  signupStarted(provider: AuthProviderId): void;
  signupCompleted(provider: AuthProviderId, country: string | null, locale: UiLocale): void;
}

export const signUpTrackerProvider = provider<SignUpTracker>('signUpTrackerProvider', () => ({
  signupStarted() {},
  signupCompleted() {},
}));

/** How long the link may take once the learner is back from the browser. */
const patience: Duration = 3000;

/** An account made this long before the sign-in began still counts as made by it. */
const tolerance: Duration = 10_000;

/** How long after its beginning a sign-in may still be finished. */
const longest: Duration = 600_000;

/** Kept over a restart: the device may close the application while the browser is open. */
const begunKey = 'velunkora_sign_in_begun';

/** Signs in, or up, through an outside provider's page in the browser. */
class SignInLauncher extends RecordController<SignInState> {
  private isAway = false;
  /** Done once the link that has started the application has had its outcome, if it was a sign-in. */
  launched: Promise<void> = Promise.resolve();

  build(): SignInState {
    const { ref } = this;
    ref.onDispose(
      ref.watch(authPortalProvider).listen((link) => void this.handleInboundLink(link)),
    );
    if (typeof document !== 'undefined') ref.onDispose(onResume(() => this.expectLink()));
    // Who signed in another way must not find an old problem on the form after signing out.
    ref.listen(sessionProvider, () => this.giveUp(), accountIdOf);
    this.launched = Promise.resolve().then(() => this.handleLaunchLink());
    return new SignInState();
  }

  async startSignIn(provider: AuthProviderId): Promise<void> {
    const { ref } = this;
    if (this.state.isBusy) return;
    const startedAt = ref.read(apiClientProvider).serverNow();
    this.state = new SignInState({ isBusy: true, provider, startedAt });
    ref.read(prefsProvider).write(begunKey, String(ref.read(clockProvider).now()));
    ref.read(signUpTrackerProvider).signupStarted(provider);
    const address = signInUrlFor(ref.read(apiSettingsProvider).baseUrl, provider);
    this.isAway = true;
    const isOpen = await ref.read(authPortalProvider).openInBrowser(address);
    if (!isOpen && ref.alive) this.stop('noBrowser');
  }

  resetSignIn(): void {
    this.isAway = false;
    this.state = new SignInState();
  }

  /** The learner is back. Without a link soon the page was closed, and the buttons work again. */
  expectLink(): void {
    const { ref } = this;
    ref.read(clockProvider).after(patience, () => {
      if (this.isAway && ref.alive) this.stop('abandoned');
    });
  }

  /** The learner goes on without it: a link that comes now is not theirs. */
  giveUp(): void {
    const isExchanging = this.state.isBusy && !this.isAway;
    if (isExchanging) return;
    this.ref.read(prefsProvider).remove(begunKey);
    this.resetSignIn();
  }

  private async handleLaunchLink(): Promise<void> {
    const { ref } = this;
    await ref.control(sessionProvider).restored;
    const link = await ref.read(authPortalProvider).initialLink();
    if (link && ref.alive) await this.handleInboundLink(link);
  }

  private async handleInboundLink(link: string): Promise<void> {
    const callback = parseAuthCallback(link);
    if (callback.is === 'AuthCallbackNone') return;
    // Somebody else's link must not take a learner out of their account.
    if (!this.state.isBusy && !isSignedOut(this.ref.read(sessionProvider))) return;
    if (callback.is === 'AuthCallbackRefused') {
      appLog.info(`sign-in callback refused: ${callback.reason ?? 'no reason'}`);
      return this.stop('abandoned');
    }
    if (this.takeBegun() || this.isAway) return this.exchangeCallbackCode(callback.code);
    appLog.warning('A link brought a sign-in that did not begin on this device');
    this.stop('failed');
  }

  /**
   * Whoever sends a link with the code of their own account would else see all that is learned on this
   * device from then on. Each beginning is good for one link.
   */
  private takeBegun(): boolean {
    const prefs = this.ref.read(prefsProvider);
    const begunAt = intOrNull(prefs.read(begunKey)) ?? -Infinity;
    prefs.remove(begunKey);
    const age = this.ref.read(clockProvider).now() - begunAt;
    return age >= 0 && age <= longest;
  }

  private async exchangeCallbackCode(code: string): Promise<void> {
    const { ref } = this;
    this.isAway = false;
    this.change({ isBusy: true, problem: null, failure: null });
    const answer = await ref.control(sessionProvider).exchangeSignInCode(code);
    if (!ref.alive) return;
    if (answer.is === 'Ok') this.trackNewAccount();
    // A cancelled exchange has been overtaken by another sign-in.
    if (answer.is === 'Ok' || answer.failure.is === 'cancelled') return this.resetSignIn();
    const { failure } = answer;
    this.stop(failure.is === 'unauthorized' ? 'codeRejected' : 'failed', failure);
  }

  private stop(problem: SignInProblem, failure = this.state.failure): void {
    this.isAway = false;
    this.change({ isBusy: false, problem, failure });
  }

  private trackNewAccount(): void {
    const { provider, startedAt } = this.state;
    const session = this.ref.read(sessionProvider);
    if (!provider || startedAt === null || session.is !== 'active') return;
    const { createdAt, country } = session.account;
    if (createdAt === null || createdAt <= startedAt - tolerance) return;
    const { locale } = this.ref.read(localeControllerProvider);
    this.ref.read(signUpTrackerProvider).signupCompleted(provider, country, locale);
  }
}

export const signInLauncherProvider = provider(
  'signInLauncherProvider',
  controller(() => new SignInLauncher()),
);

/**
 * The providers to offer; null until the server has answered. Where it does not say, it is the one that it
 * always has, until there is a connection again.
 */
export const authProvidersProvider = provider<SignInProviders | null>(
  'authProvidersProvider',
  (ref) => {
    const ask = async () => {
      const answer = await ref.read(authRepositoryProvider).getSignInProviders();
      if (answer.is === 'Ok') return ref.set(answer.value);
      appLog.fine(`provider list unavailable: ${apiFailureCode(answer.failure)}`);
      ref.set(ref.state ?? defaultSignInProviders);
    };
    whenOnline(ref, () => void ask());
    void ask();
    return null;
  },
);
