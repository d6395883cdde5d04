/*
 * Runs the application's providers in a container whose surroundings are replaced by those of a
 * simulated device. Storage, secrets, turns, messages and the network are shared through the
 * device, so they outlast the window. Calls to the store, the secrets and the network go through
 * one guard, which leaves them forever unanswered once the window has ended; alarms and messages
 * check the same flag before they run.
 */
import { accountIdOf } from '../../core/account/account';
import { adoptionQueueProvider } from '../../core/account/adoption';
import { apiSettingsProvider, clientIdentityProvider, fetchProvider } from '../../core/account/api';
import { currentOwner, sessionProvider } from '../../core/account/session';
import type { Store } from '../../core/data/database/operations';
import { appDatabaseProvider } from '../../core/data/database/provider';
import { StorageError } from '../../core/data/database/storage-error';
import { adoptionQueue, syncEngineProvider, syncStatus } from '../../core/data/sync/providers';
import { telemetryEmitterProvider } from '../../core/data/telemetry/providers';
import { authPortalProvider } from '../../core/platform/auth-portal';
import { clockProvider } from '../../core/platform/clock';
import { networkClassProvider } from '../../core/platform/connectivity';
import { ownerProvider, Prefs, prefsProvider } from '../../core/platform/prefs';
import { secureStoreProvider, type SecureStore } from '../../core/platform/secure-store';
import { takeTurnProvider } from '../../core/platform/turns';
import {
  answerLineProvider,
  sessionLineProvider,
  type WindowLine,
} from '../../core/platform/windows';
import { hapticsProvider } from '../../core/senses/haptics';
import { SoundCues, soundCuesProvider } from '../../core/senses/sound-cues';
import { Container } from '../../core/state/container';
import { override, provider, type Provider } from '../../core/state/provider';
import type { Ref } from '../../core/state/ref';
import type { SimulatedDevice } from './simulated-device';

/**
 * Its value is its own ref, which lets work outside any page reach the providers as a page would.
 */
const anywhere = provider('anywhere', (ref): Ref => ref);
/**
 * Code that awaits this goes no further: neither its next line nor its catch or finally runs, as
 * when a process is killed.
 */
const never = new Promise<never>(() => {});
const identity = { platform: 'android', buildNumber: 1, version: '0.0.1', packageName: 'x' };

/** One run of the application, with its real providers. When it ends, nothing of it goes on. */
export class SimulatedWindow {
  readonly store: Store;
  private isRunning = true;
  private readonly container: Container;

  constructor(private readonly device: SimulatedDevice) {
    this.store = this.ownStore();
    this.container = new Container(this.overrides());
    // These two stay subscribed for the whole run, whether or not a page is open.
    this.container.subscribe(sessionProvider, () => {});
    this.container.subscribe(syncStatus, () => {});
  }

  get session() {
    return this.container.control(sessionProvider);
  }

  /** Whom the application takes for its learner. */
  get learnerId(): string | null {
    return accountIdOf(this.container.read(sessionProvider));
  }

  /** It is not known yet who is signed in. */
  get isResolving(): boolean {
    return this.container.read(sessionProvider).is === 'resolving';
  }

  get engine() {
    return this.container.read(syncEngineProvider);
  }

  /** As the pages have it. */
  get ref(): Ref {
    return this.container.read(anywhere);
  }

  /** Opens a page. Gives the way to leave it. */
  open = (page: Provider<unknown>): (() => void) => this.container.subscribe(page, () => {});

  /** Waits until a page shows it. */
  async sees<T>(page: Provider<T>, isMeant: (state: T) => boolean): Promise<void> {
    // Looks at the present state first, since a state that is already right might not change again
    // and the wait would not end.
    if (isMeant(this.container.read(page))) return;
    await new Promise<void>((seen) => {
      const stop = this.container.subscribe(page, () => {
        if (!isMeant(this.container.read(page))) return;
        stop();
        seen();
      });
    });
  }

  /**
   * Has the network class worked out again from the device's isOnline, which the container does
   * not watch by itself.
   */
  noticeNetwork(): void {
    this.container.invalidate(networkClassProvider);
  }

  /**
   * The flag falls before the turns are given up, so that whatever the next holder sets going
   * finds this window already silent.
   */
  end(): void {
    this.isRunning = false;
    this.device.turns.end(this);
  }

  private overrides() {
    const { device } = this;
    const { clock, line, turns, storage } = device;
    const portal = { initialLink: async () => null, listen: () => () => {} };
    return [
      override(appDatabaseProvider, () => this.store),
      override(adoptionQueueProvider, adoptionQueue),
      override(secureStoreProvider, () => this.ownSecrets()),
      override(sessionLineProvider, () => this.ownLine(sessionLineProvider)),
      override(answerLineProvider, () => this.ownLine(answerLineProvider)),
      override(takeTurnProvider, () => turns.of(this)),
      override(prefsProvider, () => new Prefs(storage)),
      override(ownerProvider, currentOwner),
      override(clockProvider, () => ({
        now: clock.now,
        // The alarm stays in the simulated time and still comes due, but does nothing if the
        // window has ended by then.
        after: (delay, run) => clock.after(delay, () => this.isRunning && run()),
      })),
      override(networkClassProvider, () => (device.isOnline ? 'wifi' : 'none')),
      override(clientIdentityProvider, () => identity),
      override(apiSettingsProvider, () => ({ baseUrl: 'http://server.test', isVerbose: false })),
      override(telemetryEmitterProvider, () => ({ trackEvent: () => {} }) as never),
      override(hapticsProvider, () => () => {}),
      override(soundCuesProvider, () => new SoundCues(() => 0)),
      override(authPortalProvider, () => ({ ...portal, openInBrowser: async () => false })),
      override(
        fetchProvider,
        () => (address, init) =>
          this.whileRunning(async () => {
            // Asked anew at each request, so a tunnel entered halfway through some work stops the
            // next request. One already on the line goes on.
            if (!device.isOnline) throw new Error('offline');
            return line.fetch(address, init);
          }),
      ),
    ];
  }

  private ownLine(subject: unknown): WindowLine {
    const line = this.device.lines.open(subject);
    return {
      tell: (message) => line.tell(message),
      listen: (told) => line.listen((message) => this.isRunning && told(message)),
    };
  }

  /** The store of the device. A full one refuses what it is asked, now and then. */
  private ownStore(): Store {
    const { device } = this;
    // Whatever name is read from the store gives a function, and the checks run when it is called,
    // not when it is read. A refusal comes before the operation starts, so nothing of it is
    // stored.
    return new Proxy(device.store, {
      get:
        (store, name) =>
        (...values: readonly unknown[]) =>
          this.whileRunning(async () => {
            if (device.isRefusing) {
              throw new StorageError({ problem: 'full', text: 'The device is full' });
            }
            const operation = store[name as keyof Store] as (...all: unknown[]) => Promise<unknown>;
            return operation(...values);
          }),
    });
  }

  /** A device takes its time with them. Somebody else may have signed in by then. */
  private ownSecrets(): SecureStore {
    const { secrets, line } = this.device;
    const slowly = <T>(work: () => T) =>
      this.whileRunning(async () => {
        await line.delay();
        // Looked at again after the delay, which is up to 299 ms. If the window ends 100 ms into a
        // delay of 250 ms, the secret is neither read nor written.
        return this.isRunning ? work() : never;
      });
    return {
      read: (key) => slowly(() => secrets.get(key) ?? null),
      write: (key, text) => slowly(() => void secrets.set(key, text)),
      delete: (key) => slowly(() => void secrets.delete(key)),
    };
  }

  /**
   * Checks before the work and again after it. Work that has begun is not called back: a store
   * operation may still be completed on the device although the ended window never hears of it,
   * which is why a thing done can remain unsure. Errors of an ended window are swallowed in the
   * same way, so they do not surface as unhandled rejections.
   */
  private async whileRunning<T>(work: () => Promise<T>): Promise<T> {
    if (!this.isRunning) return never;
    try {
      const result = await work();
      return this.isRunning ? result : never;
    } catch (error) {
      if (this.isRunning) throw error;
      return never;
    }
  }
}
