import type { CardKind } from '../../models/card-kinds';
import { ReviewGrade } from '../../models/flashcards';
import type { Time } from '../../records/time';
import type { Database } from '../database/database';
import { query } from '../tables/query';
import {
  cards,
  localReviews,
  type CardInsert,
  type CardRow,
  type LocalReviewRow,
} from '../tables/schema';
import { cardEntityKey } from './card-identity';

export interface CardKey {
  readonly userId: string;
  readonly kind: CardKind;
  readonly entityKey: string;
}

export interface NewReview extends CardKey {
  readonly clientMutationId: string;
  readonly grade: ReviewGrade;
  readonly occurredAt: Time;
  readonly previousAt?: Time | null;
}

export type CardSchedule = Pick<
  CardRow,
  | 'state'
  | 'stepIndex'
  | 'due'
  | 'intervalDays'
  | 'easeFactor'
  | 'reps'
  | 'lapses'
  | 'stability'
  | 'difficulty'
  | 'lastReviewAt'
>;

/** One that was missed too often may rest from then on, and one that is known well is mastered for good. */
export type GradedCard = CardSchedule & Partial<Pick<CardRow, 'suspendedAt' | 'masteredAt'>>;

export function upsertCards(db: Database, changed: readonly CardInsert[]): void {
  for (const card of changed) cards.upsert(db, card);
}

export const findCard = (db: Database, key: CardKey): CardRow | null => cards.find(db, key);

/** The review is written down and the card moves on, or neither happens. */
export function saveGradedCard(
  db: Database,
  { kind, ...review }: NewReview,
  graded: GradedCard,
): void {
  const { userId, entityKey } = review;
  localReviews.insertOrIgnore(db, { ...review, cardKind: kind });
  cards.update(db, { userId, kind, entityKey }, graded);
}

export type WordChoice = 'pause' | 'resume' | 'reset';

/** A new card, but for its last review: without that, earlier answers that still wait would hold it back. */
const unseen = {
  state: 'new_',
  stepIndex: 0,
  intervalDays: 0,
  easeFactor: 2.5,
  reps: 0,
  lapses: 0,
  stability: null,
  difficulty: null,
  masteredAt: null,
  leechAt: null,
  buriedUntil: null,
} as const;

/** What the learner has chosen for words holds here at once. The server tells of their cards later. */
export function changeWords(
  db: Database,
  userId: string,
  wordIds: readonly number[],
  choice: WordChoice,
  at: Time,
): void {
  const suspendedAt = choice === 'pause' ? at : null;
  const chosen = { suspendedAt, ...(choice === 'reset' && { ...unseen, due: at }) };
  for (const wordId of wordIds) {
    const keyOf = (direction: string): CardKey => ({
      userId,
      kind: 'word',
      entityKey: cardEntityKey({ kind: 'word', wordId, direction }),
    });
    const word = keyOf('jp_to_en');
    // Its reverse card rests, and comes back, with it.
    if (findCard(db, word)?.suspendedAt !== suspendedAt)
      cards.update(db, keyOf('en_to_jp'), { suspendedAt });
    cards.update(db, word, chosen);
  }
}

/** Notes the server's answer to a review; with a reason when it was refused. */
export function settleLocalReview(
  db: Database,
  clientMutationId: string,
  acknowledgedAt: Time,
  rejectedReason: string | null = null,
): number {
  return localReviews.update(db, { clientMutationId }, { acknowledgedAt, rejectedReason });
}

export const findReview = (db: Database, clientMutationId: string): LocalReviewRow | null =>
  localReviews.find(db, { clientMutationId });

export const listUnsettledReviews = (db: Database, userId: string): readonly LocalReviewRow[] =>
  localReviews.select(db, { userId, acknowledgedAt: null }, { orderBy: 'occurredAt' });

/** By way of the outbox, where each of them waits: the log itself grows for years. */
export function countUnsettledReviews(db: Database, userId: string): number {
  const waiting = query
    .selectFrom('outbox_entries')
    .select('client_mutation_id')
    .where('user_id', '=', userId);
  const unsettled = query
    .selectFrom('local_reviews')
    .select(({ fn }) => fn.countAll<number>().as('count'))
    .where('client_mutation_id', 'in', waiting)
    .where('acknowledged_at', 'is', null);
  return db.rows(unsettled)[0]?.count ?? 0;
}
