import { isoText } from '../src/core/records/time';
import { utcDayWindow } from '../src/features/flashcards/data/day-window';
import { cardsOf, dueOf, isDue, isIn, isNew, type Card } from './cards';
import { newCard } from './collection';
import { dealNewCards, newPerDay } from './course';
import { Study } from './study';
import type { Learner, World } from './world';

interface Kept {
  reverseEnabled: boolean;
  /** When the last day began that has brought new cards. */
  dealtOn: number;
}

/** A learner's cards, as they lie there today. */
export class Desk {
  readonly study: Study;
  private readonly kept: Kept;
  private readonly today = utcDayWindow(Date.now());

  constructor(world: World, learner: Learner) {
    this.study = new Study(world, learner);
    this.kept = world.part(learner, 'desk', () => ({ reverseEnabled: false, dealtOn: 0 }));
  }

  get reverseEnabled(): boolean {
    return this.kept.reverseEnabled;
  }

  /** The first look of the day brings the day's new cards. */
  hub() {
    if (this.kept.dealtOn !== this.today.start) this.deal();
    const cards = cardsOf(this.study);
    const now = isoText(Date.now());
    const newRemainingToday = Math.max(newPerDay - this.countStarted(), 0);
    const due = cards.filter((card) => isDue(card, now));
    const unseen = due.filter(isNew).slice(0, newRemainingToday);
    const waiting = [...due.filter((card) => !isNew(card)), ...unseen];
    const countsOf = (deck: 'words' | 'kana' | 'reverse') => {
      const own = cards.filter((card) => isIn(deck, card));
      const newAvailable = own.filter(isNew).length;
      return {
        due: waiting.filter((card) => own.includes(card)).length,
        newAvailable,
        total: own.length,
      };
    };
    const nextDueAt = cards.map(dueOf).find((time) => time > now) ?? null;
    return {
      decks: { words: countsOf('words'), kana: countsOf('kana'), reverse: countsOf('reverse') },
      queue: { newPerDay, newRemainingToday, nextDueAt, reverseEnabled: this.reverseEnabled },
      stats: this.countSuccess(cards),
    };
  }

  /** With the reverse deck comes a card for each word that the learner knows from Japanese. */
  switchReverse(enabled: boolean): void {
    this.kept.reverseEnabled = enabled;
    if (!enabled) return;
    for (const { data } of cardsOf(this.study, 'words')) {
      const identity = { wordId: data.wordId, direction: 'en_to_jp' };
      const id = `${String(data.wordId)}:en_to_jp`;
      if (data.state !== 'review' || this.study.find('wordCards', id)) continue;
      this.study.put('wordCards', id, newCard(identity, 'reverse', isoText(this.today.start)));
    }
  }

  private deal(): void {
    const unseen = cardsOf(this.study).filter(isNew).length;
    dealNewCards(this.study, Math.max(newPerDay - unseen, 0), this.today.start);
    this.kept.dealtOn = this.today.start;
  }

  /** Cards that were seen today for the first time. */
  private countStarted(): number {
    const firstSeen = new Map<string, string>();
    for (const { scope, cardId, occurredAt, mode } of this.study.reviews) {
      const card = `${scope}:${cardId}`;
      if (mode !== 'cram' && !firstSeen.has(card)) firstSeen.set(card, occurredAt);
    }
    const today = isoText(this.today.start);
    return Array.from(firstSeen.values()).filter((time) => time >= today).length;
  }

  private countSuccess(cards: readonly Card[]) {
    const weekAgo = isoText(Date.now() - 7 * 86_400_000);
    return {
      mastered: cards.filter(({ data }) => data.masteredAt !== null).length,
      leeches: cards.filter(({ data }) => data.leechAt !== null).length,
      reviewsLast7Days: this.study.reviews.filter((one) => one.occurredAt >= weekAgo).length,
    };
  }
}
