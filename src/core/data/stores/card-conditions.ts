import type { ExpressionBuilder } from 'kysely';

import { CardKind, cardScopes } from '../../models/card-kinds';
import { isoText, type Time } from '../../records/time';
import { utcDayWindow } from '../../records/utc-day';
import { anyOf, unsearched, type Tables } from '../tables/query';

/** Which cards are wanted; all that is left out or null does not matter. */
export interface CardFilter {
  readonly kind?: CardKind | null;
  /** Of word cards; the others have none. */
  readonly directions?: readonly string[];
  readonly keys?: readonly string[];
  readonly isNew?: boolean;
  /** In the middle of being learned, or learned again. */
  readonly isStepping?: boolean;
  readonly reviewedAfter?: Time;
}

export type Card = ExpressionBuilder<Tables, 'cards'>;

export function fits(card: Card, filter: CardFilter) {
  const { kind = null, directions, keys, isNew, isStepping, reviewedAfter } = filter;
  return card.and([
    ...(kind === null ? [] : [card('kind', '=', kind)]),
    ...(directions
      ? [card.or([card('direction', 'is', null), card('direction', 'in', anyOf(directions))])]
      : []),
    ...(keys ? [card('entity_key', 'in', anyOf(keys))] : []),
    // Only with the kind the index leads to the keys, past thousands of other cards.
    ...(keys && kind === null ? [card('kind', 'in', anyOf(CardKind.members))] : []),
    ...(isNew === undefined ? [] : [card('state', isNew ? '=' : '<>', 'new')]),
    ...(isStepping ? [card('state', 'in', ['learning', 'relearning'])] : []),
    ...(reviewedAfter === undefined ? [] : [card('last_review_at', '>', isoText(reviewedAfter))]),
  ]);
}

/** As `isCollected`. */
export const isOwn = (card: Card) =>
  card.or([card('source', '<>', 'supply'), card('last_review_at', '<>', card.ref('collected_at'))]);

export function isStartedSince(card: Card, since: Time) {
  const time = isoText(since);
  const earlierReviews = reviewsOf(card).where((review) =>
    review.or([review(reviewTime, '<', time), review('review.previous_at', '<', time)]),
  );
  return card.and([
    card('last_review_at', '>=', time),
    card('reps', '<=', 1),
    card('lapses', '=', 0),
    card.not(card.exists(earlierReviews)),
  ]);
}

export function isDue(card: Card, now: Time) {
  const time = isoText(now);
  return card.and([
    card('due', '<=', time),
    card('suspended_at', 'is', null),
    card.or([card('buried_until', 'is', null), card('buried_until', '<=', time)]),
    isInTime(card, now),
    card.not(card.exists(overwrittenReviewsOf(card))),
  ]);
}

/** It came as known, and nobody has answered it. `reps`: a word may be collected with its first answer. */
export const isUnseenKnown = (card: Card) =>
  card.and([
    card('state', '=', 'review'),
    card('reps', '>', 1),
    card('last_review_at', '=', card.ref('collected_at')),
  ]);

/**
 * What came as known and was not answered on its day waits until all others have come: the server gives it
 * another date, unless this device has heard from it since.
 */
function isInTime(card: Card, now: Time) {
  const today = card.val(isoText(utcDayWindow(now).start));
  return card.or([
    card('due', '>=', today),
    card.not(isUnseenKnown(card)),
    card(lastPull(card), '>=', today),
  ]);
}

/** By its index SQLite would go through all reviews of those days, for each card. */
const reviewTime = unsearched('review.occurred_at');

/** Those given on this device, and neither refused nor undone. */
const reviewsOf = (card: Card) =>
  card
    .selectFrom('local_reviews as review')
    .select('review.id')
    .whereRef('review.user_id', '=', 'cards.user_id')
    .whereRef('review.card_kind', '=', 'cards.kind')
    .whereRef('review.entity_key', '=', 'cards.entity_key')
    .where('review.rejected_reason', 'is', null);

/**
 * Reviews that a pull has overwritten, as the server had not heard of them yet. Until it tells of the card
 * again, that would come back at once.
 */
const overwrittenReviewsOf = (card: Card) =>
  reviewsOf(card)
    .where((review) =>
      review(
        reviewTime,
        '>',
        review.fn.coalesce(review.ref('cards.last_review_at'), review.val('')),
      ),
    )
    .where((review) =>
      review.or([
        review('review.acknowledged_at', 'is', null),
        review('review.acknowledged_at', '>', lastPull(card)),
      ]),
    );

/** By the server's clock, as its answers to reviews. */
const lastPull = (card: Card) =>
  card
    .selectFrom('sync_cursors as pull')
    .select(({ fn }) => fn.min('pull.server_time').as('time'))
    .whereRef('pull.user_id', '=', 'cards.user_id')
    .where('pull.scope', 'in', cardScopes);
