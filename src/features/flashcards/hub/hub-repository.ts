import { provider } from '../../../core/account/provider';
import { ReviewDeck } from '../../../core/models/flashcards';
import { inTime } from '../../../core/platform/in-time';
import { isTrue, mapOrEmpty } from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { ContentRepository } from '../data/content-repository';
import { belongsTo, deckFilters, scheduledFilter } from '../data/review-decks';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import { unlessStoreFails } from '../data/unless-store-fails';
import { NewCardAllowance } from '../types';
import { DeckCounts, FlashcardHub, readFlashcardHub } from './flashcard-hub';

/** How many new cards a day brings when the server does not say. */
const newCardsPerDay = 20;

/** Knows what there is to study: from the server, and without it from the cards on this device. */
export class HubRepository {
  private readonly server: ContentRepository;

  constructor(private readonly line: ReviewLine) {
    this.server = new ContentRepository(line);
  }

  async loadFlashcardHub(): Promise<FlashcardHub> {
    const { api, clock, engine } = this.line;
    // What was graded a moment ago has to count.
    if (engine) await inTime(clock, engine.pushed());
    const now = this.line.now();
    const read = (data: unknown) => readFlashcardHub(data, now);
    const asking = api.getFresh('/api/flashcard/hub', read);
    const inTimeAnswer = inTime(clock, asking);
    const local = (await unlessStoreFails(this.localHub(now))) ?? new FlashcardHub({});
    // A device without cards has nothing to show meanwhile.
    const answer = (await inTimeAnswer) ?? (hasCards(local) ? null : await asking);
    if (answer?.is !== 'Ok') return local;
    const { decks, newCardAllowance, nextDueAt } = answer.value;
    return answer.value.copy({
      decks: new Map([...local.decks, ...decks]),
      newCardAllowance: newCardAllowance ?? local.newCardAllowance,
      nextDueAt: nextDueAt ?? local.nextDueAt,
    });
  }

  /** What the server then says; null when it did not answer. */
  async setReverseDeck(enabled: boolean): Promise<boolean | null> {
    const read = (data: unknown) => isTrue(mapOrEmpty(data).enabled);
    const answer = await this.line.api.postJson('/api/flashcard/reverse', read, { enabled });
    return answer.is === 'Ok' ? answer.value : null;
  }

  pendingReviewCount = (): Promise<number> =>
    this.line.store.countUnsettledReviews(this.line.ownerId);

  fetchAllCards = (): Promise<void> => this.server.fetchAllCards();

  private async localHub(now: Time): Promise<FlashcardHub> {
    const { store, ownerId } = this.line;
    const newCardAllowance = await this.localNewCardAllowance(now);
    return new FlashcardHub({
      decks: await this.localDeckCounts(now, newCardAllowance.remainingToday),
      newCardAllowance,
      nextDueAt: await store.findNextDue(ownerId, now),
    });
  }

  private async localDeckCounts(
    now: Time,
    newRemaining: number,
  ): Promise<ReadonlyMap<ReviewDeck, DeckCounts>> {
    const { store, ownerId } = this.line;
    const counts = await store.countCards(ownerId, now);
    // Only so many new cards come in today. The reverse deck is counted by itself: as long as it is
    // switched off, it takes no place from the others.
    const filters = [scheduledFilter('all', false), deckFilters.reverse];
    const today = await Promise.all(
      filters.map((filter) =>
        store.selectDueCards(ownerId, now, newRemaining, { ...filter, isNew: true }),
      ),
    );
    const decks = ReviewDeck.members.filter((deck) => deck !== 'all');
    return new Map(
      decks.map((deck) => {
        const own = counts.filter((cards) => belongsTo(deck, cards));
        const sum = (field: 'due' | 'newDue' | 'newAvailable' | 'total') =>
          own.reduce((total, cards) => total + cards[field], 0);
        const newToday = today.flat().filter((card) => belongsTo(deck, card)).length;
        const due = sum('due') - sum('newDue') + newToday;
        const [newAvailable, total] = [sum('newAvailable'), sum('total')];
        return [deck, new DeckCounts({ due, newAvailable, total })];
      }),
    );
  }

  private async localNewCardAllowance(now: Time): Promise<NewCardAllowance> {
    const { start, end } = utcDayWindow(now);
    const started = await this.line.store.countCardsStartedSince(this.line.ownerId, start);
    const remainingToday = Math.max(newCardsPerDay - started, 0);
    return new NewCardAllowance({ perDay: newCardsPerDay, remainingToday, resetsAt: end });
  }
}

const hasCards = ({ decks }: FlashcardHub) => [...decks.values()].some(({ total }) => total > 0);

export const hubRepositoryProvider = provider(
  'hubRepositoryProvider',
  (ref) => new HubRepository(ref.watch(reviewLineProvider)),
);
