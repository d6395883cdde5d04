import { CardKind, cardKinds, type ReviewDeck } from '../../src/core/models/card-kinds';
import { parseTime, type Time } from '../../src/core/records/time';
import { belongsTo, canBePaused } from '../../src/features/flashcards/data/review-decks';
import { textOf, type Json } from '../shared/reply';
import type { RowData, Study } from './study';

/** A card as the server keeps it. Its times are texts, which sort and compare as they are. */
export interface Card {
  readonly kind: CardKind;
  readonly id: string;
  readonly data: Json;
}

/** Those of a deck, the longest due first. */
export const cardsOf = (study: Study, deck: ReviewDeck = 'all'): readonly Card[] =>
  cardsToCount(study, deck).toSorted((a, b) => (dueOf(a) < dueOf(b) ? -1 : 1));

/** The same in no order, which takes a while with thousands. */
export function cardsToCount(study: Study, deck: ReviewDeck = 'all'): readonly Card[] {
  const cards = CardKind.members.flatMap((kind) =>
    study.rowsOf(cardKinds[kind].scope).map(({ id, data }): Card => ({ kind, id, data })),
  );
  return cards.filter((card) => isIn(deck, card));
}

const directed = ({ kind, data }: Pick<Card, 'kind' | 'data'>) => ({
  kind,
  direction: textOf(data.direction) || null,
});

export const isIn = (deck: ReviewDeck, card: Card): boolean => belongsTo(deck, directed(card));

export const dueOf = ({ data }: Card): string => textOf(data.due);
export const isNew = ({ data }: Card): boolean => data.state === 'new';
export const isReverse = ({ data }: Card): boolean => data.direction === 'en_to_jp';

/** So that a card is due for a device whose clock is a little behind. */
export const dueNow = (now: Time): Time => now - 60_000;

/**
 * A date before those of all new cards, and of those that may still come forward: what the learner has
 * chosen does not wait for a month.
 */
export function beforeAllNew(study: Study, now: Time): Time {
  const first = cardsOf(study).find(isNew);
  return Math.min(dueNow(now), parseTime(first ? dueOf(first) : '') ?? now) - 10_000;
}

export const isPaused = ({ data }: Card): boolean => data.suspendedAt !== null;

export const mayPause = (card: Pick<Card, 'kind' | 'data'>): boolean => canBePaused(directed(card));

/** Letters were once paused when they were missed too often, and no page could take them up again. */
export function resumeLostCards(study: Study): boolean {
  const lost = cardsToCount(study).filter((card) => isPaused(card) && !mayPause(card));
  for (const { kind, id, data } of lost) {
    study.put(cardKinds[kind].scope, id, { ...data, suspendedAt: null });
  }
  return lost.length > 0;
}

export const isDue = (card: Card, now: string): boolean =>
  dueOf(card) <= now && !isPaused(card) && textOf(card.data.buriedUntil) <= now;

/** A card that nobody has seen yet. `identity` says which one it is. */
export function newCard(identity: Json, source: string, now = new Date().toISOString()): RowData {
  return {
    ...identity,
    source,
    collectedAt: now,
    due: now,
    state: 'new',
    stepIndex: 0,
    intervalDays: 0,
    easeFactor: 2.5,
    reps: 0,
    lapses: 0,
    stability: null,
    difficulty: null,
    lastReviewAt: null,
    masteredAt: null,
    leechAt: null,
    suspendedAt: null,
    buriedUntil: null,
  };
}
