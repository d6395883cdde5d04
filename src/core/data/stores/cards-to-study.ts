import type { CardKind } from '../../models/card-kinds';
import { isoText, parseTime, type Time } from '../../records/time';
import type { Database } from '../database/database';
import { query } from '../tables/query';
import { cards, type CardRow } from '../tables/schema';
import {
  fits,
  isDue,
  isOwn,
  isStartedSince,
  isUnseenKnown,
  type Card,
  type CardFilter,
} from './card-conditions';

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
      fn
        .countAll<number>()
        .filterWhere((card) => card.or([isOwn(card), isKnownToday(card, now)]))
        .as('total'),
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

const isKnownToday = (card: Card, now: Time) => card.and([isUnseenKnown(card), isDue(card, now)]);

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
  /** It came as known: who does not answer it on that day sees it much later. */
  readonly isKnown: boolean;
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
    .select((card) => isUnseenKnown(card).as('known'))
    .where('user_id', '=', userId)
    .where('due', '<=', isoText(until))
    .where('suspended_at', 'is', null)
    .where((card) => fits(card, { ...filter, isNew: false }));
  return db
    .rows(returning)
    .map(({ entity_key: entityKey, due, buried_until: buried, known }) => ({
      at: Math.max(parseTime(due) ?? 0, parseTime(buried ?? '') ?? 0),
      entityKey,
      isKnown: Boolean(known),
    }))
    .filter(({ at }) => at <= until)
    .sort((one, other) => one.at - other.at);
}
