import type { ReviewDeck } from '../../src/core/models/card-kinds';
import { isCollected } from '../../src/core/models/flashcards';
import { isoText, type Time } from '../../src/core/records/time';
import { decks } from '../../src/features/flashcards/data/review-decks';
import type { DeckCounts, FlashcardHub } from '../../src/features/flashcards/hub/flashcard-hub';
import type { NewBudget } from '../../src/features/flashcards/scheduler/new-budget';
import type { GrammarSummary } from '../../src/features/grammar/grammar-points';
import type { Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import {
  cardsOf,
  cardsToCount,
  dueNow,
  dueOf,
  isDue,
  isIn,
  isNew,
  isPaused,
  isReverse,
  resumeLostCards,
  type Card,
} from './cards';
import { putOffKnownCards } from './known-cards';
import { firstLevelOf, newCardOrder } from './new-card-order';
import { supplyNewCards, supplyReverseCards } from './new-cards';
import { Study } from './study';
import { paceOf } from './study-pace';
import { newPerDayOf, todaysCards, type TodaysCards } from './todays-cards';

const day = 86_400_000;

/** A learner's cards, as they lie there now. */
export class CardDesk {
  readonly study: Study;
  private readonly now = Date.now();
  private readonly kept: { reverseEnabled: boolean; suppliedSince?: number; hasResumed?: true };
  /** How many new cards a day brings. */
  private readonly newPerDay: NewBudget;

  constructor(
    world: World,
    private readonly learner: Learner,
  ) {
    this.study = new Study(world, learner);
    this.kept = world.part(learner, 'desk', () => ({ reverseEnabled: false }));
    this.newPerDay = newPerDayOf(this.study, paceOf(learner).newCards, this.now);
    if (this.supply()) world.save();
  }

  get reverseEnabled(): boolean {
    return this.kept.reverseEnabled;
  }

  /** Those that the learner wants to see, the longest due first. */
  cardsOf(deck: ReviewDeck): readonly Card[] {
    return cardsOf(this.study, deck).filter((card) => this.reverseEnabled || !isReverse(card));
  }

  get today(): TodaysCards {
    return this.todaysAmong(this.cardsOf('all'));
  }

  /** How many reviews were due then, and still are. */
  countWaitingSince(time: Time): number {
    const seen = this.cardsOf('all').filter((card) => !isNew(card));
    return seen.filter((card) => isDue(card, isoText(time))).length;
  }

  /** First what is due, then what comes day by day. */
  queue(deck: ReviewDeck): readonly Card[] {
    const cards = this.cardsOf(deck);
    const dayOf = (place: number) => this.now + Math.floor(place / this.newPerDay.cards) * day;
    const unseen = cards.filter((card) => isNew(card) && isDue(card, isoText(this.now)));
    const comes = new Map(unseen.map((card, place) => [card, isoText(dayOf(place))]));
    const dateOf = (card: Card) => comes.get(card) ?? dueOf(card);
    return cards.toSorted((a, b) => (dateOf(a) < dateOf(b) ? -1 : 1));
  }

  /** A device asks for those that have nothing to show there yet. */
  named(names: readonly string[]): readonly Card[] {
    const wanted = new Set(names);
    return cardsToCount(this.study).filter(({ id }) => wanted.has(id));
  }

  hub() {
    const cards = this.cardsOf('all');
    const now = isoText(this.now);
    const today = this.todaysAmong(cards);
    const next = cards.find((card) => dueOf(card) > now && !isPaused(card));
    const nextDueAt = next ? dueOf(next) : null;
    return {
      decks: this.countDecks(cards, today.cards),
      queue: {
        pace: paceOf(this.learner).newCards,
        newPerDay: this.newPerDay.cards,
        newRemainingToday: today.newLeft.cards,
        nextDueAt,
        reverseEnabled: this.reverseEnabled,
      } satisfies Told<FlashcardHub, 'newPerDay' | 'newRemainingToday'>,
      stats: this.countSuccess(cards),
    } satisfies Told<FlashcardHub, 'queue' | 'stats'>;
  }

  grammarSummary(): Told<GrammarSummary> {
    const cards = this.cardsOf('grammar').filter((card) => !isPaused(card));
    const [unseen, seen] = [cards.filter(isNew), cards.filter((card) => !isNew(card))];
    return {
      due: seen.filter((card) => isDue(card, isoText(this.now))).length,
      learning: seen.filter(({ data }) => data.state !== 'review').length,
      total: cards.filter(({ data }) => isCollected(data)).length,
      newRemaining: Math.min(this.today.newLeft.grammar, unseen.length),
    };
  }

  /** What is switched off keeps its cards, out of sight. */
  switchReverse(enabled: boolean): void {
    this.kept.reverseEnabled = enabled;
    this.supply();
  }

  private todaysAmong(cards: readonly Card[]): TodaysCards {
    return todaysCards(this.study, cards, this.newPerDay, this.now);
  }

  /** Tells whether there are cards that were not there before. */
  private supply(): boolean {
    this.kept.suppliedSince ??= dueNow(this.now);
    const isSupplied = supplyNewCards(this.study, this.now, {
      order: newCardOrder(this.study, firstLevelOf(this.learner)),
      perDay: this.newPerDay.cards,
      since: this.kept.suppliedSince,
    });
    const isPutOff = putOffKnownCards(this.study, this.now);
    const isReversed = this.reverseEnabled && supplyReverseCards(this.study, this.now);
    const isResumed = !this.kept.hasResumed && resumeLostCards(this.study);
    this.kept.hasResumed = true;
    return isResumed || isReversed || isPutOff || isSupplied;
  }

  /** What only lies ready does not count before its day. */
  private countDecks(cards: readonly Card[], todays: readonly Card[]) {
    const today = new Set(todays);
    const countsOf = (deck: ReviewDeck) => {
      const own = cards.filter((card) => isIn(deck, card));
      const count = (counts: (card: Card) => boolean) => own.filter(counts).length;
      const isThere = (card: Card) => isCollected(card.data) || today.has(card);
      return {
        due: count((card) => today.has(card)),
        newAvailable: count((card) => isNew(card) && isThere(card)),
        total: count(isThere),
      } satisfies Told<DeckCounts>;
    };
    return Object.fromEntries(decks.map((deck) => [deck, countsOf(deck)]));
  }

  private countSuccess(cards: readonly Card[]): Told<FlashcardHub> {
    const weekAgo = isoText(this.now - 7 * day);
    return {
      mastered: cards.filter(({ data }) => data.masteredAt !== null && isCollected(data)).length,
      leeches: cards.filter(({ data }) => data.leechAt !== null).length,
      reviewsLast7Days: this.study.reviews.filter((one) => one.occurredAt >= weekAgo).length,
    };
  }
}
