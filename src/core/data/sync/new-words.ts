import { cardKinds } from '../../models/card-kinds';
import { isCollected } from '../../models/flashcards';
import { stringOrNull, type JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';
import { cardEntityKey } from '../stores/card-identity';
import type { CardRow, OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { knownOf } from './push-protocol';
import { wordsOf } from './words-of';
import { doneAt } from './work-days';

/** A word that what was done on this device has brought into the collection. */
export interface NewWord {
  readonly wordId: number;
  /** By the server's clock. */
  readonly at: Time;
  /** It had come as known, and nobody had seen it here. */
  readonly wasKnown: boolean;
  /** Where the page told it on which the word was collected or taught. */
  readonly level: string | null;
}

const [collecting, lessonStep] = ['collection.collect', 'lesson.step'];
/** The changes that may bring words. */
export const wordKinds: readonly string[] = [collecting, lessonStep, cardKinds.word.change];

/**
 * What the first review of a word says of it to this device: the card, once it was graded, no longer tells
 * whether the word was in the collection before.
 */
export function noteOfReview(card: CardRow): JsonObject {
  const isFirst = card.direction === 'jp_to_en' && !isCollected(card);
  return isFirst ? { here: { isFirst, wasKnown: card.state !== 'new_' } } : {};
}

/** Each once, by the first change that brings it. */
export async function newWordsOf(
  { store, userId, api }: Pick<LearnerLine, 'store' | 'userId' | 'api'>,
  changes: readonly OutboxEntry[],
): Promise<readonly NewWord[]> {
  const bringing = changes.filter(bringsWords);
  if (bringing.length === 0) return [];
  const keys = bringing.flatMap(wordsOf).map(keyOfWord);
  const rows = await store.selectCards(userId, { kind: 'word', keys });
  const cards = new Map(rows.map((card) => [card.wordId, card]));
  const reviews = new Map(bringing.filter(isFirstReview).map((one) => [wordsOf(one)[0], one]));
  const brought = bringing.flatMap((change) =>
    wordsOf(change).flatMap((wordId): readonly NewWord[] => {
      const review = reviews.get(wordId);
      const wasKnown = review ? knownOf(review).wasKnown === true : isKnown(cards.get(wordId));
      const isNew = review ?? isNewBy(change, cards.get(wordId));
      const level = stringOrNull(knownOf(change).level);
      return isNew ? [{ wordId, at: doneAt(change, api), wasKnown, level }] : [];
    }),
  );
  return firstOfEach(brought);
}

export function firstOfEach(words: readonly NewWord[]): readonly NewWord[] {
  const latestFirst = words.toSorted((a, b) => b.at - a.at);
  return [...new Map(latestFirst.map((word) => [word.wordId, word])).values()];
}

/** Who knows a word may still collect it; a lesson leaves it where it is. */
const isNewBy = ({ kind }: OutboxEntry, card?: CardRow): boolean =>
  !card || !(isCollected(card) || (kind === lessonStep && isKnown(card)));

export const keyOfWord = (wordId: number): string =>
  cardEntityKey({ kind: 'word', wordId, direction: 'jp_to_en' });

const isFirstReview = (change: OutboxEntry): boolean => knownOf(change).isFirst === true;

const bringsWords = (change: OutboxEntry): boolean =>
  change.kind === collecting || change.kind === lessonStep || isFirstReview(change);

const isKnown = (card?: CardRow): boolean => card !== undefined && card.state !== 'new_';
