import { adoptionQueueProvider } from '../../core/account/adoption';
import { budi, TestDevice, type TestWindow } from '../../core/account/test-device';
import type { Database } from '../../core/data/database/database';
import { memoryStore } from '../../core/data/database/memory-store';
import type { Store } from '../../core/data/database/operations';
import { databaseProvider } from '../../core/data/database/provider';
import { adoptionQueue, syncEngineProvider } from '../../core/data/sync/providers';
import { cards, type CardRow } from '../../core/data/tables/schema';
import type { ReviewGrade } from '../../core/models/flashcards';
import { CardKind, type NetworkClass } from '../../core/models/sync';
import { networkClassProvider } from '../../core/platform/connectivity';
import { override } from '../../core/state/provider';
import { reviewHubControllerProvider } from './hub/review-hub-controller';
import { reviewSessionControllerProvider } from './session/review-session-controller';
import { currentCardOf } from './session/review-session-state';
import { ReviewLaunchRequest } from './types';

/** How many new cards a test begins with. */
const begin = { word: 8, kana: 10, grammar: 2 };

/** A new learner with a device and the real server, for tests. On the device are 20 new cards. */
export class TestLearner {
  private network: NetworkClass = 'wifi';
  private window!: TestWindow;
  /** Takes the place of operations of the store. */
  readonly broken: { -readonly [Name in keyof Store]?: Store[Name] } = {};

  private constructor(
    readonly device: TestDevice,
    readonly db: Database,
    private readonly store: Store,
  ) {}

  static async signIn(device = new TestDevice()): Promise<TestLearner> {
    const { store, db } = await memoryStore();
    const learner = new TestLearner(device, db, store);
    await learner.open();
    return learner;
  }

  get container() {
    return this.window.container;
  }

  get hub() {
    return this.container.read(reviewHubControllerProvider);
  }

  get hubs() {
    return this.container.control(reviewHubControllerProvider);
  }

  get state() {
    return this.container.read(reviewSessionControllerProvider);
  }

  get session() {
    return this.container.control(reviewSessionControllerProvider);
  }

  get engine() {
    return this.container.read(syncEngineProvider);
  }

  /** The name of the card on the screen. */
  get shown(): string | undefined {
    return currentCardOf(this.state)?.card.entityKey;
  }

  /** All work that is ready runs to its end. */
  settle = (): Promise<void> => this.device.clock.pass(10);

  goTo(network: NetworkClass): void {
    this.network = network;
    this.device.isOnline = network !== 'none';
    this.container.invalidate(networkClassProvider);
  }

  request = (changes: Partial<ReviewLaunchRequest> = {}): ReviewLaunchRequest => {
    const { newCardAllowance } = this.hub.hub;
    const request = new ReviewLaunchRequest({ deck: 'all', mode: 'scheduled', newCardAllowance });
    return request.copy(changes);
  };

  async answer(...grades: readonly ReviewGrade[]): Promise<void> {
    for (const grade of grades) {
      this.session.revealCard();
      await this.session.grade(grade);
    }
  }

  card = (entityKey: string | undefined): CardRow | null =>
    cards.find(this.db, { entityKey: entityKey ?? '' });

  private async open(): Promise<void> {
    const { store, broken } = this;
    const used = new Proxy(store, {
      get: (whole, name: keyof Store) => broken[name] ?? whole[name],
    });
    this.window = await this.device.open([
      override(databaseProvider, () => used),
      override(adoptionQueueProvider, adoptionQueue),
      override(networkClassProvider, () => this.network),
    ]);
    await this.window.signIn(budi);
    this.container.subscribe(reviewHubControllerProvider, () => {});
    this.container.subscribe(reviewSessionControllerProvider, () => {});
    await this.settle();
    this.leaveFewCards();
  }

  /** However many the server gives to those who begin. */
  private leaveFewCards(): void {
    for (const kind of CardKind.members) {
      const more = cards.select(this.db, { kind }, { orderBy: 'collectedAt' }).slice(begin[kind]);
      for (const { id } of more) cards.delete(this.db, { id });
    }
  }
}
