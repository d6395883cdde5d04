import type { CardKind } from '../../src/core/models/sync';
import { isoText, type Time } from '../../src/core/records/time';
import { kanaTable } from '../../src/core/text/kana-table';
import { allGrammarPoints, type GrammarPoint } from '../content/grammar';
import { words, wordsOfN4, type Word } from '../content/words';
import { beforeAllNew, cardsOf, isDue, isNew, isReverse, newCard } from './cards';
import type { Json } from './reply';
import { isCollected, scopeOfKind, type Study } from './study';

/** As many days are at hand: learners may be without a connection for a month. */
const supplyDays = 30;

/** How many of each belong between the others of a day. */
const pace = { kana: 10, word: 8, grammar: 2 };

/** A card that anybody may get. */
export interface CardName {
  readonly kind: CardKind;
  readonly id: string;
  readonly identity: Json;
}

export const kanaCard = (kana: string): CardName => ({
  kind: 'kana',
  id: kana,
  identity: { kana },
});

export function wordCard({ id: wordId }: Pick<Word, 'id'>, direction = 'jp_to_en'): CardName {
  return { kind: 'word', id: `${wordId}:${direction}`, identity: { wordId, direction } };
}

export function grammarCard({ id: grammarPointId }: Pick<GrammarPoint, 'id'>): CardName {
  return { kind: 'grammar', id: String(grammarPointId), identity: { grammarPointId } };
}

/** `place` counts among the cards of its kind. */
export interface SuppliedCard extends CardName {
  readonly place: number;
}

const placed = (card: CardName, place: number): SuppliedCard => ({ ...card, place });

/** All of levels N5 and N4, in the order in which it comes to those who follow no lessons. */
export const allCards: readonly SuppliedCard[] = [
  ...kanaTable().map(({ kana }, place) => placed(kanaCard(kana), place)),
  ...[...words, ...wordsOfN4].map((word, place) => placed(wordCard(word), place)),
  ...allGrammarPoints.map((point, place) => placed(grammarCard(point), place)),
].sort((a, b) => a.place / pace[a.kind] - b.place / pace[b.kind]);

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
    .filter(({ kind, id }) => kind !== 'grammar' && !study.find(scopeOfKind[kind], id))
    .slice(0, Math.max(supplyDays * perDay - unseen.length, 0));
  return addCards(study, next, 'supply', now);
}

/** Makes cards of what a lesson teaches, before all other new ones. */
export function supplyTaughtCards(study: Study, cards: readonly CardName[], now: Time): void {
  const next = cards.filter(({ kind, id }) => {
    const known = study.find(scopeOfKind[kind], id)?.data;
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
    study.put(scopeOfKind[kind], id, newCard(identity, source, isoText(begin + index)));
  }
  return cards.length > 0;
}
