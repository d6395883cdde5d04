import { cardKinds } from '../../src/core/models/card-kinds';
import { isCollected, isSeen } from '../../src/core/models/flashcards';
import { isoText, parseTime, type Time } from '../../src/core/records/time';
import type { CardName } from './card-books/card-book';
import { wordCard } from './card-books/word-cards';
import {
  beforeAllNew,
  cardsOf,
  dueNow,
  dueOf,
  isDue,
  isNew,
  isPaused,
  isReverse,
  newCard,
  type Card,
} from './cards';
import type { PlacedCard } from './new-card-order';
import type { Study } from './study';

/** For so many days new cards lie ready, unless a lesson has brought some. */
const supplyDays = 30;

interface Supply {
  readonly order: readonly PlacedCard[];
  readonly perDay: number;
  /** When it began. From there on each card has its place in time. */
  readonly since: Time;
}

/**
 * Who follows no lessons has new cards for a month without a connection. While some of a lesson wait, no
 * others are laid ready, and they may last for little more than a week. Grammar comes only when it was taught
 * or picked. Tells whether anything has changed.
 */
export function supplyNewCards(study: Study, now: Time, supply: Supply): boolean {
  const unseen = cardsOf(study).filter(
    (card) => isNew(card) && !isReverse(card) && isDue(card, isoText(now)),
  );
  const ready = unseen.filter(({ data }) => data.source === 'supply');
  const isTaught = unseen.some(({ data }) => data.source === 'lesson');
  const room = isTaught ? 0 : supplyDays * supply.perDay - (unseen.length - ready.length);
  const isReady = new Set(ready.map(({ id }) => id));
  const next = supply.order
    .filter(({ kind, id }) => isReady.has(id) || !study.find(cardKinds[kind].scope, id)?.data)
    .filter(({ id }, index) => isReady.has(id) || index < room);
  // Between two of them there is room for a reverse card.
  const moved = next.filter((card) => putAt(study, card, supply.since + 2 * card.place));
  return removeAllBut(study, ready, next) || moved.length > 0;
}

/** False when it lies there already. */
function putAt(study: Study, { kind, id, identity }: CardName, place: Time): boolean {
  const { scope } = cardKinds[kind];
  const known = study.find(scope, id)?.data;
  const due = isoText(place);
  if (known?.due === due) return false;
  study.put(scope, id, { ...(known ?? newCard(identity, 'supply')), collectedAt: due, due });
  return true;
}

/** Who has said that they can read needs no kana. */
function removeAllBut(study: Study, ready: readonly Card[], wanted: readonly CardName[]): boolean {
  const isWanted = new Set(wanted.map(({ id }) => id));
  const others = ready.filter(({ id }) => !isWanted.has(id));
  for (const { kind, id } of others) study.put(cardKinds[kind].scope, id, null);
  return others.length > 0;
}

/**
 * Makes cards of what a lesson teaches, before all other new ones: first the letters of all lessons, then
 * their words, those of the oldest lesson first.
 */
export function supplyTaughtCards(study: Study, cards: readonly CardName[], now: Time): void {
  const next = cards.filter(({ kind, id }) => {
    const known = study.find(cardKinds[kind].scope, id)?.data;
    return !known || (known.state === 'new' && known.source !== 'lesson');
  });
  const words = next.filter(({ kind, id }) => {
    const known = study.find('wordCards', id)?.data;
    return kind === 'word' && !(known && isCollected(known));
  });
  for (const { kind, id } of cards) if (kind === 'word') study.countFromThen(id, 'lesson', now);
  const letters = next.filter(({ kind }) => kind === 'kana');
  const others = next.filter(({ kind }) => kind !== 'kana');
  addTaught(study, 'kana', letters, now);
  addTaught(study, 'all', others, now);
  noteTaught(study, cards);
  study.progress.report({ wordsCollected: words.length }, now);
}

/** Between letters and words there is room for the letters of later lessons. */
const roomForLetters = 5000;

/** They come behind those of the deck that lie where a lesson has put them. */
function addTaught(
  study: Study,
  deck: 'kana' | 'all',
  cards: readonly CardName[],
  now: Time,
): void {
  const last = cardsOf(study, deck).findLast(
    // What the learner begins anew has another date.
    ({ data }) => data.state === 'new' && data.source === 'lesson' && data.due === data.collectedAt,
  );
  const room = deck === 'all' && last?.kind === 'kana' ? roomForLetters : 1;
  const place = last && parseTime(dueOf(last));
  const begin = place ? place + room : beforeAllNew(study, now) - cards.length;
  addCards(study, cards, 'lesson', (index) => begin + index);
}

/** Also of what the learner had met before: the words that can be read now depend on it. */
function noteTaught(study: Study, cards: readonly CardName[]): void {
  for (const { kind, id } of cards) {
    const { scope } = cardKinds[kind];
    const known = study.find(scope, id)?.data;
    if (known?.source === 'supply') study.put(scope, id, { ...known, source: 'lesson' });
  }
}

/** For each word that the learner has seen from Japanese, one into it. They take turns with the others. */
export function supplyReverseCards(study: Study, now: Time): boolean {
  const seen = cardsOf(study, 'words').filter((card) => isSeen(card.data) && !isPaused(card));
  const cards = seen.map(({ data }) => wordCard({ id: Number(data.wordId) }, 'en_to_jp'));
  const missing = cards.filter(({ id }) => !study.find('wordCards', id));
  const unseen = cardsOf(study).filter(isNew);
  const others = unseen.filter((card) => !isReverse(card));
  const waiting = unseen.length - others.length;
  const turns = others.slice(waiting).map((card) => parseTime(dueOf(card)));
  addCards(study, missing, 'reverse', (index) => (turns[index] ?? dueNow(now)) + 1);
  return missing.length > 0;
}

function addCards(
  study: Study,
  cards: readonly CardName[],
  source: string,
  dueAt: (index: number) => Time,
): void {
  for (const [index, { kind, id, identity }] of cards.entries()) {
    study.put(cardKinds[kind].scope, id, newCard(identity, source, isoText(dueAt(index))));
  }
}
