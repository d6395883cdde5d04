import { ApiClient } from '../../../network/client';
import { InMemoryTokenStore, type TokenStore } from '../../../network/token-store';
import { turnsOfOneWindow } from '../../../platform/turns';
import type { Database } from '../../database/database';
import { memoryStore, storeOver } from '../../database/memory-store';
import type { Store } from '../../database/operations';
import { Outbox } from '../../outbox/outbox';
import { SyncEngine } from '../sync-engine';
import type { SimulatedLine } from './simulated-line';
import type { SimulatedClock } from './simulated-time';

/** Whoever uses a device, with a token of the server. */
export interface SimulatedLearner {
  readonly id: string;
  readonly token: string;
}

/** A phone: its store stays, while the application on it comes and goes. */
export class SimulatedDevice {
  isOnline = true;
  learner: SimulatedLearner | null = null;
  app: SimulatedApp;

  private constructor(
    readonly name: string,
    readonly db: Database,
    readonly clock: SimulatedClock,
    readonly line: SimulatedLine,
  ) {
    this.app = new SimulatedApp(this);
  }

  static async make(name: string, clock: SimulatedClock, line: SimulatedLine) {
    return new SimulatedDevice(name, (await memoryStore()).db, clock, line);
  }

  /** The system ends the application in the middle of whatever it does, and it is opened again. */
  async restart(): Promise<void> {
    this.app.end();
    this.app = new SimulatedApp(this);
    await this.app.signIn(this.learner);
  }

  async signIn(learner: SimulatedLearner | null): Promise<void> {
    this.learner = learner;
    await this.app.signIn(learner);
  }

  setOnline(isOnline: boolean): void {
    this.isOnline = isOnline;
    this.app.engine?.networkChanged(isOnline ? 'wifi' : 'none');
  }
}

const never = new Promise<never>(() => {});

/** One run of the application. When it ends, nothing of it goes on. */
class SimulatedApp {
  engine: SyncEngine | null = null;
  readonly outbox: Outbox;
  private isRunning = true;
  private readonly tokens: TokenStore;
  private readonly takeTurn = turnsOfOneWindow();
  private readonly store: Store;
  private readonly api: ApiClient;

  constructor(private readonly device: SimulatedDevice) {
    const { clock, line } = device;
    this.tokens = slowTokenStore(line.delay);
    this.store = this.whileRunning(storeOver(device.db));
    this.api = new ApiClient({
      baseUrl: 'http://server.test',
      tokens: this.tokens,
      clock,
      identity: () => ({ platform: 'android', buildNumber: 1 }),
      locale: () => 'en',
      fetch: async (address, init) => {
        if (!this.isRunning) return never;
        if (!device.isOnline) throw new Error('offline');
        const response = await line.fetch(address, init);
        return this.isRunning ? response : never;
      },
    });
    const userId = () => device.learner?.id ?? '';
    this.outbox = new Outbox(this.store, clock, userId, () => this.engine?.kickSync());
  }

  end(): void {
    this.engine?.stop();
    this.isRunning = false;
  }

  async signIn(learner: SimulatedLearner | null): Promise<void> {
    this.engine?.stop();
    this.engine = null;
    this.api.resetApiClient();
    if (!learner) return this.tokens.clear();
    await this.tokens.write(learner.token);
    const { device, store, api, takeTurn } = this;
    this.engine = new SyncEngine({
      userId: learner.id,
      store,
      api,
      takeTurn,
      clock: device.clock,
      network: () => (device.isOnline ? 'wifi' : 'none'),
      preferences: () => ({ dataSaver: false, policy: 'wifiOnly' }),
      isWanted: () => device.learner === learner,
    });
    void this.engine.start();
  }

  private whileRunning(store: Store): Store {
    return new Proxy(store, {
      get:
        (_, name) =>
        async (...values: readonly unknown[]) => {
          if (!this.isRunning) return never;
          const operation = store[name as keyof Store] as (...all: unknown[]) => Promise<unknown>;
          const answer = await operation(...values);
          return this.isRunning ? answer : never;
        },
    });
  }
}

/** A device takes its time to find the token. Somebody else may have signed in by then. */
function slowTokenStore(delay: () => Promise<void>): TokenStore {
  const { read, write, replace, clear } = new InMemoryTokenStore();
  return { read: () => delay().then(read), write, replace, clear };
}
