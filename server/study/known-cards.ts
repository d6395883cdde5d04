import { cardKinds, cardScopes } from '../../src/core/models/card-kinds';
import { isSeen } from '../../src/core/models/flashcards';
import { isoText, parseTime, type Time } from '../../src/core/records/time';
import { utcDayWindow } from '../../src/core/records/utc-day';
import { textOf, type Json } from '../shared/reply';
import type { CardName } from './card-books/card-book';
import { cardsToCount, newCard } from './cards';
import type { Study } from './study';

const day = 86_400_000;

/** So many days share them, so that none has too many. */
const days = 56;

/** As what was learned well and comes back after two months. */
const learned = { state: 'review', intervalDays: 60, stability: 60, difficulty: 5, reps: 4 };

export interface KnownCard extends CardName {
  /** A lesson that was skipped brings its words into the collection; others come there once they were seen. */
  readonly source: 'lesson' | 'supply';
}

/** What a learner knows comes back as known, the first ones tomorrow. So does what still waits to be learned. */
export function supplyKnownCards(study: Study, cards: readonly KnownCard[], now: Time): void {
  const next = cards.filter(({ kind, id }) =>
    isToLearn(study.find(cardKinds[kind].scope, id)?.data),
  );
  const { end: tomorrow } = utcDayWindow(now);
  for (const [place, { kind, id, identity, source }] of next.entries()) {
    const { scope } = cardKinds[kind];
    const due = tomorrow + Math.floor((place * days) / next.length) * day;
    const learnedAt = isoText(due - learned.intervalDays * day);
    const before = study.find(scope, id)?.data;
    const isTaught = source === 'lesson' || before?.source === 'lesson';
    study.put(scope, id, {
      ...newCard(identity, isTaught ? 'lesson' : source, learnedAt),
      ...learned,
      due: isoText(due),
      lastReviewAt: learnedAt,
      masteredAt: learnedAt,
      chosenAt: isTaught ? (before?.collectedAt ?? isoText(now)) : undefined,
    });
  }
}

/**
 * What was not answered on its day waits until all others have come: after a pause nobody finds a pile of
 * what they know. Tells whether there was any.
 */
export function putOffKnownCards(study: Study, now: Time): boolean {
  const { start: today } = utcDayWindow(now);
  const begin = isoText(today);
  const missed = study
    .rowsOf(...cardScopes)
    .filter(({ data }) => isUnseenKnown(data) && textOf(data.due) < begin);
  for (const { scope, id, data } of missed) {
    const due = parseTime(textOf(data.due)) ?? today;
    const round = days * day;
    const next = due + Math.ceil((today - due) / round) * round;
    study.put(scope, id, { ...data, due: isoText(next) });
  }
  return missed.length > 0;
}

const isUnseenKnown = (card: Json): boolean => card.state === 'review' && !isSeen(card);

/** What the learner has picked, or begun anew, is theirs to learn: it does not lie where it was put. */
const isToLearn = (card: Json | null | undefined): boolean =>
  !card || (card.state === 'new' && card.source !== 'collection' && card.due === card.collectedAt);

/** What a learner does not know after all is to be learned, as if nothing had been said. */
export function takeBackKnownCards(study: Study, known: readonly KnownCard[]): void {
  const isKnown = new Set(known.map(({ id }) => id));
  for (const { kind, id, data } of cardsToCount(study)) {
    if (!isUnseenKnown(data) || isKnown.has(id)) continue;
    const isTaught = data.source === 'lesson';
    study.put(
      cardKinds[kind].scope,
      id,
      isTaught ? newCard(data, 'lesson', textOf(data.chosenAt)) : null,
    );
  }
}
