import { cardKinds, type ReviewDeck } from '../../src/core/models/card-kinds';
import { isoText } from '../../src/core/records/time';
import { utcDayWindow } from '../../src/core/records/utc-day';
import { decks } from '../../src/features/flashcards/data/review-decks';
import { cardsOf, dueOf, isDue, isIn, isNew, isPaused, isReverse, type Card } from './cards';
import { supplyNewCards, supplyReverseCards } from './new-cards';
import { isCollected, Study } from './study';
import { paceOf } from './study-pace';
import type { Learner, World } from './world';

const day = 86_400_000;

interface NewCards {
  readonly cards: number;
  readonly grammar: number;
}

/** A learner's cards, as they lie there now. */
export class Desk {
  readonly study: Study;
  private readonly now = Date.now();
  private readonly kept: { reverseEnabled: boolean };
  /** How many new cards a day brings. Grammar has a number of its own. */
  private readonly newPerDay: NewCards;

  constructor(world: World, learner: Learner) {
    this.study = new Study(world, learner);
    this.kept = world.part(learner, 'desk', () => ({ reverseEnabled: false }));
    this.newPerDay = { cards: paceOf(learner).newCards, grammar: 5 };
    if (this.supply()) world.save();
  }

  get reverseEnabled(): boolean {
    return this.kept.reverseEnabled;
  }

  /** Those that the learner wants to see, the longest due first. */
  cardsOf(deck: ReviewDeck): readonly Card[] {
    return cardsOf(this.study, deck).filter((card) => this.reverseEnabled || !isReverse(card));
  }

  /** First what is due, then day by day what a device needs for a month without a connection. */
  queue(deck: ReviewDeck): readonly Card[] {
    const cards = this.cardsOf(deck);
    const dayOf = (place: number) => this.now + Math.floor(place / this.newPerDay.cards) * day;
    const unseen = cards.filter((card) => isNew(card) && isDue(card, isoText(this.now)));
    const comes = new Map(unseen.map((card, place) => [card, isoText(dayOf(place))]));
    const dateOf = (card: Card) => comes.get(card) ?? dueOf(card);
    return cards.toSorted((a, b) => (dateOf(a) < dateOf(b) ? -1 : 1));
  }

  hub() {
    const cards = this.cardsOf('all');
    const now = isoText(this.now);
    const left = this.countNewLeft();
    const next = cards.find((card) => dueOf(card) > now && !isPaused(card));
    const nextDueAt = next ? dueOf(next) : null;
    return {
      decks: this.countDecks(cards, left),
      queue: {
        newPerDay: this.newPerDay.cards,
        newRemainingToday: left.cards,
        nextDueAt,
        reverseEnabled: this.reverseEnabled,
      },
      stats: this.countSuccess(cards),
    };
  }

  grammarSummary() {
    const cards = this.cardsOf('grammar').filter((card) => !isPaused(card));
    const [unseen, seen] = [cards.filter(isNew), cards.filter((card) => !isNew(card))];
    return {
      due: seen.filter((card) => isDue(card, isoText(this.now))).length,
      learning: seen.filter(({ data }) => data.state !== 'review').length,
      total: cards.filter(({ data }) => isCollected(data)).length,
      newRemaining: Math.min(this.countNewLeft().grammar, unseen.length),
    };
  }

  /** What is switched off keeps its cards, out of sight. */
  switchReverse(enabled: boolean): void {
    this.kept.reverseEnabled = enabled;
    this.supply();
  }

  /** Tells whether there are cards that were not there before. */
  private supply(): boolean {
    const isSupplied = supplyNewCards(this.study, this.now, this.newPerDay.cards);
    return (this.reverseEnabled && supplyReverseCards(this.study, this.now)) || isSupplied;
  }

  /** Of the new cards only those are due that may still come today. */
  private countDecks(cards: readonly Card[], left: NewCards) {
    const ready = cards.filter((card) => isDue(card, isoText(this.now)));
    const unseen = ready.filter(isNew);
    const today = [
      ...ready.filter((card) => !isNew(card)),
      ...unseen.filter(({ kind }) => kind !== 'grammar').slice(0, left.cards),
      ...unseen.filter(({ kind }) => kind === 'grammar').slice(0, left.grammar),
    ];
    const countsOf = (deck: ReviewDeck) => {
      const own = cards.filter((card) => isIn(deck, card));
      const due = today.filter((card) => isIn(deck, card)).length;
      return { due, newAvailable: own.filter(isNew).length, total: own.length };
    };
    return Object.fromEntries(decks.map((deck) => [deck, countsOf(deck)]));
  }

  /** Without the cards that were seen today for the first time. */
  private countNewLeft(): NewCards {
    const firstSeen = new Map<string, string>();
    for (const { scope, cardId, occurredAt, mode } of this.study.reviews) {
      const card = `${scope}:${cardId}`;
      if (mode !== 'cram' && !firstSeen.has(card)) firstSeen.set(card, occurredAt);
    }
    const today = isoText(utcDayWindow(this.now).start);
    const started = [...firstSeen].flatMap(([card, time]) => (time >= today ? [card] : []));
    const grammar = started.filter((card) => card.startsWith(cardKinds.grammar.scope)).length;
    return {
      cards: Math.max(this.newPerDay.cards - (started.length - grammar), 0),
      grammar: Math.max(this.newPerDay.grammar - grammar, 0),
    };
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
