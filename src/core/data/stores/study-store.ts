import type { ExpressionBuilder } from 'kysely';

import { CardKind, cardScopes } from '../../models/card-kinds';
import { isoText, parseTime, type Time } from '../../records/time';
import type { Database } from '../database/database';
import { anyOf, query, unsearched, type Tables } from '../tables/query';
import { cards, type CardRow } from '../tables/schema';
import { saveGradedCard, type GradedCard, type NewReview } from './card-store';
import { addLessonStep } from './lesson-store';
import { insertOutboxEntry, type NewOutboxEntry } from './outbox-store';

/** A grade changes the card, the review log and what the server must learn: all three or nothing. */
export function storeScheduledGrade(
  db: Database,
  review: NewReview,
  graded: GradedCard,
  change: NewOutboxEntry,
): void {
  saveGradedCard(db, review, graded);
  insertOutboxEntry(db, change);
}

/** A finished step, and what the server must learn of it: both or nothing. */
export function storeLessonStep(
  db: Database,
  change: NewOutboxEntry,
  lessonId: string,
  step: number,
): void {
  addLessonStep(db, { userId: change.userId, lessonId }, step, change.createdAt);
  insertOutboxEntry(db, change);
}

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

/** The cards that are due, the longest waiting first. */
export function selectDueCards(
  db: Database,
  userId: string,
  now: Time,
  limit: number,
  filter: CardFilter = {},
): readonly CardRow[] {
  const due = query
    .selectFrom('cards')
    .selectAll()
    .where('user_id', '=', userId)
    .where((card) => isDue(card, now))
    .where((card) => fits(card, filter))
    .orderBy('due')
    .orderBy('id')
    .limit(limit);
  return cards.rows(db, due);
}

export function hasCards(db: Database, userId: string, filter: CardFilter = {}): boolean {
  const any = query
    .selectFrom('cards')
    .select('id')
    .where('user_id', '=', userId)
    .where((card) => fits(card, filter))
    .limit(1);
  return db.rows(any).length > 0;
}

/** Due or not, paused or not. */
export function selectCards(db: Database, userId: string, filter: CardFilter): readonly CardRow[] {
  const found = query
    .selectFrom('cards')
    .selectAll()
    .where('user_id', '=', userId)
    .where((card) => fits(card, filter))
    .orderBy('id');
  return cards.rows(db, found);
}

/** How many cards there are of a kind and direction. */
export interface CardCount {
  readonly kind: CardKind;
  readonly direction: string | null;
  /** Without those that only lie ready for days to come. */
  readonly total: number;
  /** Also those that are new: all of them are due from the beginning. */
  readonly due: number;
  readonly newDue: number;
  /** Of the total. */
  readonly newAvailable: number;
}

export function countCards(db: Database, userId: string, now: Time): readonly CardCount[] {
  const counts = query
    .selectFrom('cards')
    .select(['kind', 'direction'])
    .select(({ fn }) => [
      fn.countAll<number>().filterWhere(isOwn).as('total'),
      fn
        .countAll<number>()
        .filterWhere((card) => isDue(card, now))
        .as('due'),
      fn
        .countAll<number>()
        .filterWhere((card) => card.and([card('state', '=', 'new'), isDue(card, now)]))
        .as('newDue'),
      fn
        .countAll<number>()
        .filterWhere((card) => card.and([card('state', '=', 'new'), isOwn(card)]))
        .as('newAvailable'),
    ])
    .where('user_id', '=', userId)
    .groupBy(['kind', 'direction']);
  return db.rows(counts) as readonly CardCount[];
}

/** When the next card will be due that is not due yet. */
export function findNextDue(
  db: Database,
  userId: string,
  now: Time,
  filter: CardFilter = {},
): Time | null {
  const next = query
    .selectFrom('cards')
    .select('due')
    .where('user_id', '=', userId)
    .where('due', '>', isoText(now))
    .where('suspended_at', 'is', null)
    .where((card) => fits(card, filter))
    .orderBy('due')
    .limit(1);
  return parseTime(db.rows(next)[0]?.due ?? '');
}

/**
 * Cards that were graded for the first time since then, also when they are known by now. The log on this
 * device tells those apart that were begun the evening before.
 */
export function countCardsStartedSince(
  db: Database,
  userId: string,
  since: Time,
  filter: CardFilter = {},
): number {
  const started = query
    .selectFrom('cards')
    .select(({ fn }) => fn.countAll<number>().as('count'))
    .where('user_id', '=', userId)
    .where((card) => isStartedSince(card, since))
    .where((card) => fits(card, filter));
  return db.rows(started)[0]?.count ?? 0;
}

/** Words and kana of lessons that were new then, and those that have come since. */
export function countTaughtCards(db: Database, userId: string, since: Time): number {
  const taught = query
    .selectFrom('cards')
    .select(({ fn }) => fn.countAll<number>().as('count'))
    .where('user_id', '=', userId)
    .where('source', '=', 'lesson')
    .where('kind', '<>', 'grammar')
    .where((card) => card.or([card('state', '=', 'new'), isStartedSince(card, since)]));
  return db.rows(taught)[0]?.count ?? 0;
}

/** A card that the learner has seen before, and when it comes back. */
export interface ReturningCard {
  readonly at: Time;
  readonly entityKey: string;
}

/** The cards that come back by then if nothing is reviewed meanwhile, in this order. */
export function selectReturningCards(
  db: Database,
  userId: string,
  until: Time,
  filter: CardFilter = {},
): readonly ReturningCard[] {
  const returning = query
    .selectFrom('cards')
    .select(['entity_key', 'due', 'buried_until'])
    .where('user_id', '=', userId)
    .where('due', '<=', isoText(until))
    .where('suspended_at', 'is', null)
    .where((card) => fits(card, { ...filter, isNew: false }));
  return db
    .rows(returning)
    .map(({ entity_key: entityKey, due, buried_until: buried }) => ({
      at: Math.max(parseTime(due) ?? 0, parseTime(buried ?? '') ?? 0),
      entityKey,
    }))
    .filter(({ at }) => at <= until)
    .sort((one, other) => one.at - other.at);
}

type Card = ExpressionBuilder<Tables, 'cards'>;

/** As `isCollected`. */
const isOwn = (card: Card) =>
  card.or([card('source', '<>', 'supply'), card('last_review_at', '<>', card.ref('collected_at'))]);

/** By its index SQLite would go through all reviews of those days, for each card. */
const reviewTime = unsearched('review.occurred_at');

/** Those given on this device. */
const reviewsOf = (card: Card) =>
  card
    .selectFrom('local_reviews as review')
    .select('review.id')
    .whereRef('review.user_id', '=', 'cards.user_id')
    .whereRef('review.card_kind', '=', 'cards.kind')
    .whereRef('review.entity_key', '=', 'cards.entity_key');

const isStartedSince = (card: Card, since: Time) =>
  card.and([
    card('last_review_at', '>=', isoText(since)),
    card('reps', '<=', 1),
    card('lapses', '=', 0),
    card.not(card.exists(reviewsOf(card).where(reviewTime, '<', isoText(since)))),
  ]);

function isDue(card: Card, now: Time) {
  const time = isoText(now);
  return card.and([
    card('due', '<=', time),
    card('suspended_at', 'is', null),
    card.or([card('buried_until', 'is', null), card('buried_until', '<=', time)]),
    card.not(card.exists(overwrittenReviewsOf(card))),
  ]);
}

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
    .where('review.rejected_reason', 'is', null)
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

function fits(card: Card, filter: CardFilter) {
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
