import type { Database } from '../data/database/database';
import { memoryStore } from '../data/database/memory-store';
import type { Store } from '../data/database/operations';
import { appDatabaseProvider, storeCode } from '../data/database/provider';
import { adoptionQueue, syncEngineProvider, syncStatus } from '../data/sync/providers';
import type { NetworkClass } from '../models/sync';
import { networkClassProvider } from '../platform/connectivity';
import { override } from '../state/provider';
import { adoptionQueueProvider } from './adoption';
import { budi, TestDevice, type TestWindow } from './test-device';

/** A learner with a device, a store and the real server, for tests. Until `signIn` a guest. */
export class TestLearner {
  private network: NetworkClass = 'wifi';
  protected window!: TestWindow;
  /** Takes the place of operations of the store. */
  readonly broken: { -readonly [Name in keyof Store]?: Store[Name] } = {};

  protected constructor(
    readonly device: TestDevice,
    readonly db: Database,
    private readonly store: Store,
  ) {}

  static async begin(device = new TestDevice()): Promise<TestLearner> {
    const { store, db } = await memoryStore();
    const learner = new TestLearner(device, db, store);
    await learner.open();
    return learner;
  }

  static async signedIn(email = budi, device = new TestDevice()): Promise<TestLearner> {
    const learner = await TestLearner.begin(device);
    await learner.signIn(email);
    return learner;
  }

  get container() {
    return this.window.container;
  }

  get engine() {
    return this.container.read(syncEngineProvider);
  }

  async signIn(email = budi): Promise<void> {
    await this.window.signIn(email);
    await this.settle();
  }

  /** All work that is ready runs to its end, and so does this one. */
  settle = async (work?: Promise<unknown>): Promise<void> => {
    await this.device.clock.pass(10);
    await work;
  };

  goTo(network: NetworkClass): void {
    this.network = network;
    this.device.isOnline = network !== 'none';
    this.container.invalidate(networkClassProvider);
  }

  /** Also for a new start of the application on the same device. */
  async open(): Promise<void> {
    const { store, broken } = this;
    const used = new Proxy(store, {
      get: (whole, name: keyof Store) => broken[name] ?? whole[name],
    });
    this.window = await this.device.open([
      override(appDatabaseProvider, () => used),
      override(storeCode, () => () => {}),
      override(adoptionQueueProvider, adoptionQueue),
      override(networkClassProvider, () => this.network),
    ]);
    this.container.subscribe(syncStatus, () => {}); // as the frame around all pages does
  }
}
