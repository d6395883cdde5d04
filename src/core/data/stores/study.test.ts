import { beforeEach, expect, test } from 'vitest';

import { cardScopes } from '../../models/card-kinds';
import type { Database } from '../database/database';
import { memoryStore } from '../database/memory-store';
import type { Store } from '../database/operations';
import { cards, localReviews, outboxEntries } from '../tables/schema';
import type { CardFilter } from './card-conditions';
import { cardEntityKey } from './card-identity';
import { listUnsettledReviews, saveGradedCard, settleLocalReview, upsertCards } from './card-store';
import {
  countCards,
  countCardsStartedSince,
  findNextDue,
  selectCards,
  selectDueCards,
  selectReturningCards,
} from './cards-to-study';
import { applyPulledRows } from './pull-store';
import { settleOutbox } from './settled-changes';
import { storeScheduledGrade } from './study-store';
import { changeOf, day, noon, reviewOf, scheduleAfter, wordCard } from './test-cards';

let db: Database;
let store: Store;
beforeEach(async () => {
  ({ db, store } = await memoryStore());
});

const minute = 60_000;
const card = wordCard();
const review = reviewOf(card, 'm1');

test.each([
  [{ kind: 'word', wordId: 7, direction: 'en_to_jp' }, '7:en_to_jp'],
  [{ kind: 'kana', kana: 'あ' }, 'あ'],
  [{ kind: 'grammar', grammarPointId: 42 }, '42'],
] as const)('%j is the card %s', (identity, key) => expect(cardEntityKey(identity)).toBe(key));

test('grading twice with one id writes one review, and settling finds it', () => {
  upsertCards(db, [card]);
  saveGradedCard(db, review, scheduleAfter(noon));
  saveGradedCard(db, review, scheduleAfter(noon, 2));
  expect(listUnsettledReviews(db, 'u1')).toHaveLength(1);
  expect(cards.find(db, { userId: 'u1' })?.reps).toBe(2);
  expect(settleLocalReview(db, 'm1', noon)).toBe(1);
  expect(listUnsettledReviews(db, 'u1')).toEqual([]);
});

test('an answered review leaves the device after a day, one without an answer never does', () => {
  upsertCards(db, [card]);
  for (const id of ['m1', 'm2', 'm3'])
    saveGradedCard(db, reviewOf(card, id), scheduleAfter(noon, 2));
  const answerTo = (clientMutationId: string, at: number) =>
    settleOutbox(db, [{ id: 0, clientMutationId, is: 'accepted', reason: null }], at);
  const left = () => localReviews.select(db).map((one) => one.clientMutationId);
  answerTo('m1', noon);
  answerTo('m2', noon + day);
  expect(left()).toEqual(['m1', 'm2', 'm3']);
  answerTo('m2', noon + day + 1);
  expect(left()).toEqual(['m2', 'm3']);
});

test('a grade is stored as a whole or not at all', async () => {
  await store.upsertCards([card]);
  const unusable = { ...changeOf(review), method: 'GO' };
  const grading = store.storeScheduledGrade(review, scheduleAfter(noon), unusable);
  await expect(grading).rejects.toThrow('method');
  expect(await store.listUnsettledReviews('u1')).toEqual([]);
  expect(cards.select(db)).toMatchObject([card]);
  await store.storeScheduledGrade(review, scheduleAfter(noon), changeOf(review));
  expect(outboxEntries.select(db)).toHaveLength(1);
});

test('due are the cards whose time has come, the longest waiting first', () => {
  upsertCards(db, [
    { ...wordCard(1), due: noon },
    { ...wordCard(2), due: noon - day, buriedUntil: noon },
    { ...wordCard(3), due: noon + 1 },
    { ...wordCard(4), suspendedAt: noon - day },
    { ...wordCard(5), buriedUntil: noon + 1 },
    { ...wordCard(6), userId: 'u2' },
    { ...wordCard(7), kind: 'grammar', due: noon - 2 * day },
  ]);
  const due = (filter = {}, limit = 10) =>
    selectDueCards(db, 'u1', noon, limit, filter).map(({ wordId }) => wordId);
  expect(due()).toEqual([7, 2, 1]);
  expect(due({}, 1)).toEqual([7]);
  expect(due({ kind: 'word' })).toEqual([2, 1]);
  expect(findNextDue(db, 'u1', noon)).toBe(noon + 1);
});

test('cards are found by kind, direction and key, and counted the same way', () => {
  const kana = {
    kind: 'kana',
    kana: 'あ',
    wordId: null,
    direction: null,
    entityKey: 'あ',
  } as const;
  const reverse = { entityKey: '2:en_to_jp', direction: 'en_to_jp' };
  upsertCards(db, [
    { ...wordCard(1), state: 'review' },
    { ...wordCard(2), ...reverse },
    { ...wordCard(3), ...kana, suspendedAt: noon },
  ]);
  const found = (filter: CardFilter) =>
    selectCards(db, 'u1', filter).map(({ entityKey }) => entityKey);
  expect(found({ directions: ['jp_to_en'] })).toEqual(['1:jp_to_en', 'あ']);
  expect(found({ directions: ['en_to_jp'], kind: 'word' })).toEqual(['2:en_to_jp']);
  expect(found({ keys: ['あ', '2:en_to_jp'], isNew: true })).toEqual(['2:en_to_jp', 'あ']);
  expect(found({ isNew: false })).toEqual(['1:jp_to_en']);
  expect(countCards(db, 'u1', noon)).toEqual([
    { kind: 'kana', direction: null, total: 1, due: 0, newDue: 0, newAvailable: 1 },
    { kind: 'word', direction: 'en_to_jp', total: 1, due: 1, newDue: 1, newAvailable: 1 },
    { kind: 'word', direction: 'jp_to_en', total: 1, due: 1, newDue: 0, newAvailable: 0 },
  ]);
});

test('a reviewed card comes back by its own schedule, before the server has answered', () => {
  upsertCards(db, [card]);
  storeScheduledGrade(db, review, { ...scheduleAfter(noon), due: noon + minute }, changeOf(review));
  const isDueAt = (time: number) => selectDueCards(db, 'u1', time, 10).length === 1;
  expect([isDueAt(noon + minute - 1), isDueAt(noon + minute)]).toEqual([false, true]);
  const { entityKey } = card;
  const coming = { at: noon + minute, entityKey };
  expect(selectReturningCards(db, 'u1', noon + day)).toMatchObject([coming]);
});

test('what came as known waits once its day has passed, unless the server has told of it since', () => {
  const learnedAt = noon - 61 * day;
  const known = {
    ...card,
    ...scheduleAfter(learnedAt, 4),
    collectedAt: learnedAt,
    due: noon - day,
  };
  upsertCards(db, [known]);
  expect(selectDueCards(db, 'u1', noon, 10)).toEqual([]);
  const cursor = { userId: 'u1', scope: 'wordCards', cursor: '1', lastPulledAt: noon } as const;
  applyPulledRows(
    db,
    'u1',
    { changed: [], removed: [], cardKeys: [] },
    { ...cursor, serverTime: noon },
  );
  expect(selectDueCards(db, 'u1', noon, 10)).toHaveLength(1);
});

/** The server has heard of the review at noon and a second. */
const heard = noon + 1000;

test.each([
  ['waits for its answer', null, null, heard + minute, false],
  ['was heard of after that pull', heard, null, heard - 1, false],
  ['was heard of before the last pull, and taken back since', heard, null, heard + 1, true],
  ['was refused', heard, 'push.rejected', heard - 1, true],
] as const)(
  'a card that a pull has brought as it was before a review: the review %s',
  (_, acknowledgedAt, rejectedReason, serverTime, isDue) => {
    upsertCards(db, [card]);
    storeScheduledGrade(db, review, scheduleAfter(noon), changeOf(review));
    for (const scope of cardScopes) {
      const cursor = { userId: 'u1', scope, cursor: '1', lastPulledAt: noon, serverTime };
      const changed =
        scope === 'wordCards' ? [{ scope, row: { ...card, lastReviewAt: null } }] : [];
      applyPulledRows(db, 'u1', { changed, removed: [], cardKeys: [] }, cursor);
    }
    localReviews.update(db, { clientMutationId: 'm1' }, { acknowledgedAt, rejectedReason });
    expect(selectDueCards(db, 'u1', noon + minute, 10)).toHaveLength(isDue ? 1 : 0);
    expect(countCards(db, 'u1', noon + minute)).toMatchObject([{ due: isDue ? 1 : 0 }]);
  },
);

test('cards count as started on the day of their first grade, also once they are known', () => {
  const begunBefore = wordCard(5);
  upsertCards(db, [
    { ...wordCard(1), lastReviewAt: noon },
    { ...wordCard(2), lastReviewAt: noon, reps: 1 },
    { ...wordCard(3), lastReviewAt: noon - 1 },
    wordCard(4),
    begunBefore,
    { ...wordCard(6), lastReviewAt: noon, reps: 2 },
    { ...wordCard(7), lastReviewAt: noon, lapses: 1 },
  ]);
  saveGradedCard(db, reviewOf(begunBefore, 'm1', noon - 1), scheduleAfter(noon));
  const begunElsewhere = { ...reviewOf(wordCard(8), 'm2', noon), previousAt: noon - day };
  upsertCards(db, [wordCard(8)]);
  saveGradedCard(db, begunElsewhere, scheduleAfter(noon));
  expect(countCardsStartedSince(db, 'u1', noon)).toBe(2);
  localReviews.update(db, { clientMutationId: 'm1' }, { rejectedReason: 'undone.before_send' });
  expect(countCardsStartedSince(db, 'u1', noon)).toBe(3);
});

test('a card that was begun days ago is not started today, although its reviews are old', () => {
  const [begunBefore, begunToday] = [wordCard(1), wordCard(2)];
  upsertCards(db, [begunBefore, begunToday]);
  const grade = (one: typeof card, clientMutationId: string, at: number, reps: number) => {
    saveGradedCard(db, reviewOf(one, clientMutationId, at), scheduleAfter(at, reps));
    settleOutbox(db, [{ id: 0, clientMutationId, is: 'accepted', reason: null }], at);
  };
  grade(begunBefore, 'm1', noon - 3 * day, 0);
  grade(begunToday, 'm2', noon, 0);
  grade(begunBefore, 'm3', noon, 1);
  expect(countCardsStartedSince(db, 'u1', noon)).toBe(1);
});
