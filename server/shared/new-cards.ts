import { cardKinds } from '../../src/core/models/card-kinds';
import { isoText, type Time } from '../../src/core/records/time';
import type { CardName } from './card-books/card-book';
import { allCards } from './card-books/card-books';
import { wordCard } from './card-books/word-cards';
import { beforeAllNew, cardsOf, isDue, isNew, isReverse, newCard } from './cards';
import { isCollected, type Study } from './study';

/** As many days are at hand: learners may be without a connection for a month. */
const supplyDays = 30;

/**
 * The new cards of a month are always at hand, also for those who follow no lessons. What a lesson has
 * brought comes first, and grammar only when it was taught or picked. Tells whether cards were added.
 */
export function supplyNewCards(study: Study, now: Time, perDay: number): boolean {
  const time = isoText(now);
  const unseen = cardsOf(study).filter(
    (card) => isNew(card) && !isReverse(card) && isDue(card, time),
  );
  if (unseen.some(({ data }) => data.source === 'lesson')) return false;
  const next = allCards
    .filter(({ kind, id }) => kind !== 'grammar' && !study.find(cardKinds[kind].scope, id))
    .slice(0, Math.max(supplyDays * perDay - unseen.length, 0));
  return addCards(study, next, 'supply', now);
}

/** Makes cards of what a lesson teaches, before all other new ones. */
export function supplyTaughtCards(study: Study, cards: readonly CardName[], now: Time): void {
  const next = cards.filter(({ kind, id }) => {
    const known = study.find(cardKinds[kind].scope, id)?.data;
    return !known || known.state === 'new';
  });
  const words = next.filter(({ kind, id }) => {
    const known = study.find('wordCards', id)?.data;
    return kind === 'word' && !(known && isCollected(known));
  });
  addCards(study, next, 'lesson', beforeAllNew(study, now) - next.length);
  study.progress.report({ wordsCollected: words.length }, now);
}

/** For each word that the learner has seen from Japanese, one into it. */
export function supplyReverseCards(study: Study, now: Time): boolean {
  const seen = cardsOf(study, 'words').filter((card) => !isNew(card));
  const cards = seen.map(({ data }) => wordCard({ id: Number(data.wordId) }, 'en_to_jp'));
  const missing = cards.filter(({ id }) => !study.find('wordCards', id));
  return addCards(study, missing, 'reverse', now);
}

function addCards(study: Study, cards: readonly CardName[], source: string, now: Time): boolean {
  const begin = now - 60_000; // so that they are due for a device whose clock is a little behind
  for (const [index, { kind, id, identity }] of cards.entries()) {
    study.put(cardKinds[kind].scope, id, newCard(identity, source, isoText(begin + index)));
  }
  return cards.length > 0;
}
