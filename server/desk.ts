import type { ReviewDeck } from '../src/core/models/flashcards';
import { isoText } from '../src/core/records/time';
import { utcDayWindow } from '../src/core/records/utc-day';
import { cardsOf, dueOf, isDue, isIn, isNew, isPaused, isReverse, type Card } from './cards';
import { newPerDay, supplyNewCards, supplyReverseCards } from './new-cards';
import { Study } from './study';
import type { Learner, World } from './world';

const day = 86_400_000;
const countedDecks = ['words', 'kana', 'reverse', 'grammar'] as const;

/** A learner's cards, as they lie there now. */
export class Desk {
  readonly study: Study;
  private readonly now = Date.now();
  private readonly kept: { reverseEnabled: boolean };

  constructor(world: World, learner: Learner) {
    this.study = new Study(world, learner);
    this.kept = world.part(learner, 'desk', () => ({ reverseEnabled: false }));
    if (this.supply()) world.save();
  }

  get reverseEnabled(): boolean {
    return this.kept.reverseEnabled;
  }

  /** Those that the learner wants to see, the longest due first. */
  cardsOf(deck: ReviewDeck): readonly Card[] {
    return cardsOf(this.study, deck).filter((card) => this.reverseEnabled || !isReverse(card));
  }

  /** First what is due, then what is new, then what a device needs on a day without a connection. */
  queue(deck: ReviewDeck): readonly Card[] {
    const now = isoText(this.now);
    const cards = this.cardsOf(deck);
    const due = cards.filter((card) => !isNew(card) && isDue(card, now));
    const unseen = cards.filter((card) => isNew(card) && isDue(card, now));
    return Array.from(new Set([...due, ...unseen, ...cards]));
  }

  hub() {
    const cards = this.cardsOf('all');
    const now = isoText(this.now);
    const newRemainingToday = Math.max(newPerDay - this.countStarted(), 0);
    const next = cards.find((card) => dueOf(card) > now && !isPaused(card));
    const nextDueAt = next ? dueOf(next) : null;
    return {
      decks: this.countDecks(cards, newRemainingToday),
      queue: { newPerDay, newRemainingToday, nextDueAt, reverseEnabled: this.reverseEnabled },
      stats: this.countSuccess(cards),
    };
  }

  /** What is switched off keeps its cards, out of sight. */
  switchReverse(enabled: boolean): void {
    this.kept.reverseEnabled = enabled;
    this.supply();
  }

  /** Tells whether there are cards that were not there before. */
  private supply(): boolean {
    const isSupplied = supplyNewCards(this.study, this.now);
    return (this.reverseEnabled && supplyReverseCards(this.study, this.now)) || isSupplied;
  }

  /** Of the new cards only those are due that may still come today. */
  private countDecks(cards: readonly Card[], newRemaining: number) {
    const ready = cards.filter((card) => isDue(card, isoText(this.now)));
    const today = [
      ...ready.filter((card) => !isNew(card)),
      ...ready.filter(isNew).slice(0, newRemaining),
    ];
    const countsOf = (deck: ReviewDeck) => {
      const own = cards.filter((card) => isIn(deck, card));
      const due = today.filter((card) => isIn(deck, card)).length;
      return { due, newAvailable: own.filter(isNew).length, total: own.length };
    };
    return Object.fromEntries(countedDecks.map((deck) => [deck, countsOf(deck)]));
  }

  /** Cards that were seen today for the first time. */
  private countStarted(): number {
    const firstSeen = new Map<string, string>();
    for (const { scope, cardId, occurredAt, mode } of this.study.reviews) {
      const card = `${scope}:${cardId}`;
      if (mode !== 'cram' && !firstSeen.has(card)) firstSeen.set(card, occurredAt);
    }
    const today = isoText(utcDayWindow(this.now).start);
    return Array.from(firstSeen.values()).filter((time) => time >= today).length;
  }

  private countSuccess(cards: readonly Card[]) {
    const weekAgo = isoText(this.now - 7 * day);
    return {
      mastered: cards.filter(({ data }) => data.masteredAt !== null).length,
      leeches: cards.filter(({ data }) => data.leechAt !== null).length,
      reviewsLast7Days: this.study.reviews.filter((one) => one.occurredAt >= weekAgo).length,
    };
  }
}
