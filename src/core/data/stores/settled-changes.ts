import type { ExpressionBuilder } from 'kysely';

import { isoText, type Time } from '../../records/time';
import type { Database } from '../database/database';
import { anyOf, query, type Tables } from '../tables/query';
import { settleLocalReview } from './card-store';

/** What became of a change: the server has it, will never take it, or could not say. */
export interface SettledChange {
  readonly id: number;
  readonly clientMutationId: string;
  readonly is: 'accepted' | 'refused' | 'failed';
  readonly reason: string | null;
}

/** Notes the server's answers in the outbox and with the reviews that they are about. */
export function settleOutbox(db: Database, settled: readonly SettledChange[], at: Time): void {
  const accepted = settled.filter(({ is }) => is === 'accepted');
  db.run(query.deleteFrom('outbox_entries').where('id', 'in', anyOf(accepted.map(({ id }) => id))));
  const confirmed = query
    .updateTable('local_reviews')
    .set({ acknowledged_at: isoText(at), rejected_reason: null })
    .where('client_mutation_id', 'in', anyOf(accepted.map((change) => change.clientMutationId)));
  db.run(confirmed);
  for (const { id, clientMutationId, is, reason } of settled) {
    if (is === 'accepted') continue;
    noteFailure(db, id, reason, is === 'refused' ? 'rejected' : 'pending');
    if (is === 'refused') settleLocalReview(db, clientMutationId, at, reason);
  }
  forgetSettledReviews(db, at);
}

/** So long (ms) a review that the server has answered can still be asked for. */
const answeredLife = 86_400_000;
/** Devices that have kept years of them lose a few with each answer, which holds up nobody. */
const mostForgotten = 1000;

function forgetSettledReviews(db: Database, now: Time): void {
  const old = query
    .selectFrom('local_reviews')
    .select('id')
    .where('acknowledged_at', '<', isoText(now - answeredLife))
    .where((review) => review.not(review.exists(youngCardOf(review))))
    .orderBy('id')
    .limit(mostForgotten);
  db.run(query.deleteFrom('local_reviews').where('id', 'in', old));
}

/** While a card is young, its first review tells on which day it was begun: see `countCardsStartedSince`. */
const youngCardOf = (review: ExpressionBuilder<Tables, 'local_reviews'>) =>
  review
    .selectFrom('cards')
    .select('cards.id')
    .whereRef('cards.user_id', '=', 'local_reviews.user_id')
    .whereRef('cards.kind', '=', 'local_reviews.card_kind')
    .whereRef('cards.entity_key', '=', 'local_reviews.entity_key')
    .where('cards.reps', '<=', 1)
    .where('cards.lapses', '=', 0);

const noteFailure = (
  db: Database,
  id: number,
  reason: string | null,
  status: 'pending' | 'rejected',
): number =>
  db.run(
    query
      .updateTable('outbox_entries')
      .set((entry) => ({ status, attempts: entry('attempts', '+', 1), last_error: reason }))
      .where('id', '=', id),
  );
