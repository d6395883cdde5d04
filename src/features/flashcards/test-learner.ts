import { grammarPoints } from '../../../server/content/grammar';
import { apiClientProvider } from '../../core/account/api';
import { TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { memoryStore } from '../../core/data/database/memory-store';
import { cards, type CardRow } from '../../core/data/tables/schema';
import { CardKind } from '../../core/models/card-kinds';
import type { ReviewGrade } from '../../core/models/flashcards';
import { ignoreData } from '../../core/network/client';
import { reviewHubControllerProvider } from './hub/review-hub-controller';
import { scheduledLaunchFor } from './hub/review-launch';
import { reviewSessionControllerProvider } from './session/review-session-controller';
import { currentCardOf } from './session/review-session-state';
import type { ReviewLaunchRequest } from './types';

const session = reviewSessionControllerProvider('test');

/** How many new cards a test begins with. There are none of other kinds. */
const begin: { readonly [Kind in CardKind]?: number } = { word: 8, kana: 10, grammar: 2 };

/** A new learner with 20 new cards on the device, and the hub and the session open. */
export class CardLearner extends TestLearner {
  static async begin(device = new TestDevice()): Promise<CardLearner> {
    const { store, db } = await memoryStore();
    const learner = new CardLearner(device, db, store);
    await learner.open();
    await learner.signIn();
    for (const { id: grammarPointId } of grammarPoints.slice(0, begin.grammar)) {
      await learner.container
        .read(apiClientProvider)
        .postJson('/api/grammar/collect', ignoreData, { grammarPointId });
    }
    learner.container.subscribe(reviewHubControllerProvider, () => {});
    learner.container.subscribe(session, () => {});
    await learner.settle();
    learner.leaveFewCards();
    return learner;
  }

  get hub() {
    return this.container.read(reviewHubControllerProvider);
  }

  get hubs() {
    return this.container.control(reviewHubControllerProvider);
  }

  get state() {
    return this.container.read(session);
  }

  get session() {
    return this.container.control(session);
  }

  /** The name of the card on the screen. */
  get shown(): string | undefined {
    return currentCardOf(this.state)?.card.entityKey;
  }

  request = (changes: Partial<ReviewLaunchRequest> = {}): ReviewLaunchRequest => {
    const request = scheduledLaunchFor(this.hub.hub, changes.deck ?? 'all');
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

  /** However many the server gives to those who begin. */
  private leaveFewCards(): void {
    for (const kind of CardKind.members) {
      const more = cards
        .select(this.db, { kind }, { orderBy: 'collectedAt' })
        .slice(begin[kind] ?? 0);
      for (const { id } of more) cards.delete(this.db, { id });
    }
  }
}
