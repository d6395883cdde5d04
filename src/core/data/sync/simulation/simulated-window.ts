import { accountIdOf } from '../../../account/account';
import { adoptionQueueProvider } from '../../../account/adoption';
import { apiSettingsProvider, clientIdentityProvider, fetchProvider } from '../../../account/api';
import { currentOwner, sessionProvider } from '../../../account/session';
import { authPortalProvider } from '../../../platform/auth-portal';
import { clockProvider } from '../../../platform/clock';
import { networkClassProvider } from '../../../platform/connectivity';
import { ownerProvider, Prefs, prefsProvider } from '../../../platform/prefs';
import { secureStoreProvider, type SecureStore } from '../../../platform/secure-store';
import { takeTurnProvider } from '../../../platform/turns';
import { answerLineProvider, sessionLineProvider } from '../../../platform/windows';
import { Container } from '../../../state/container';
import { override } from '../../../state/provider';
import type { Store } from '../../database/operations';
import { appDatabaseProvider } from '../../database/provider';
import { StorageError } from '../../database/storage-error';
import { adoptionQueue, outboxProvider, syncEngineProvider, syncStatus } from '../providers';
import type { SimulatedDevice } from './simulated-device';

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

  get outbox() {
    return this.container.read(outboxProvider);
  }

  noticeNetwork(): void {
    this.container.invalidate(networkClassProvider);
  }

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
      override(sessionLineProvider, () => device.openLine(sessionLineProvider)),
      override(answerLineProvider, () => device.openLine(answerLineProvider)),
      override(takeTurnProvider, () => turns.of(this)),
      override(prefsProvider, () => new Prefs(storage)),
      override(ownerProvider, currentOwner),
      override(clockProvider, () => ({
        now: clock.now,
        after: (delay, run) => clock.after(delay, () => this.isRunning && run()),
      })),
      override(networkClassProvider, () => (device.isOnline ? 'wifi' : 'none')),
      override(clientIdentityProvider, () => identity),
      override(apiSettingsProvider, () => ({ baseUrl: 'http://server.test', isVerbose: false })),
      override(authPortalProvider, () => ({ ...portal, openInBrowser: async () => false })),
      override(
        fetchProvider,
        () => (address, init) =>
          this.whileRunning(async () => {
            if (!device.isOnline) throw new Error('offline');
            return line.fetch(address, init);
          }),
      ),
    ];
  }

  /** The store of the device. A full one refuses what it is asked, now and then. */
  private ownStore(): Store {
    const { device } = this;
    return new Proxy(device.store, {
      get:
        (store, name) =>
        (...values: readonly unknown[]) =>
          this.whileRunning(async () => {
            if (device.isFull && device.dice.chance(0.5)) {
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
        return this.isRunning ? work() : never;
      });
    return {
      read: (key) => slowly(() => secrets.get(key) ?? null),
      write: (key, text) => slowly(() => void secrets.set(key, text)),
      delete: (key) => slowly(() => void secrets.delete(key)),
    };
  }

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
