import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { accountIdOf } from '../../core/account/account';
import { apiClientProvider } from '../../core/account/api';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { TestLearner } from '../../core/account/test-learner';
import { StorageError } from '../../core/data/database/storage-error';
import { cards, outboxEntries } from '../../core/data/tables/schema';
import { ignoreData } from '../../core/network/client';
import { ApiFailure, Ok } from '../../core/network/failure';
import type { Ref } from '../../core/state/ref';
import { collectWord, refusalFor } from './collect-word';
import { collectedCardReader } from './collected-card';
import { CollectionFilters } from './collection-filters';
import { readCollectionStats } from './collection-stats';

const anywhere = provider('anywhere', (ref): Ref => ref);

let learner: TestLearner;
beforeEach(async () => {
  learner = await TestLearner.begin();
});
const collect = (wordId: number) => collectWord(learner.container.read(anywhere), wordId);
const waiting = () => outboxEntries.select(learner.db, { kind: 'collection.collect' });

test('a word collected without a connection is sent once there is one', async () => {
  await learner.signIn();
  learner.goTo('none');
  expect(await collect(7)).toEqual(Ok('waiting'));
  expect(waiting()).toHaveLength(1);
  learner.goTo('wifi');
  await learner.settle();
  const sent = await learner.device.received('/api/collection');
  expect(sent).toMatchObject([{ body: { wordId: 7 } }]);
  expect(waiting()).toEqual([]);
});

test('a collected word is on the device before any answer, and stays with who collected it', async () => {
  await learner.signIn();
  const userId = accountIdOf(learner.container.read(sessionProvider)) ?? '';
  const lose = learner.device.holdAnswers();
  const collecting = collect(7);
  await learner.settle();
  expect(waiting()).toMatchObject([{ userId }]);
  await learner.container.control(sessionProvider).signOut();
  learner.device.gate = Promise.resolve();
  await learner.signIn(seed.email);
  lose();
  await collecting;
  await learner.settle();
  expect(waiting()).toMatchObject([{ userId }]);
});

test('a collected word is the next new card, before those that every learner gets', async () => {
  await learner.signIn();
  await learner.container.read(apiClientProvider).getFresh('/api/flashcard/hub', ignoreData);
  await learner.engine?.syncNow();
  expect(newCards().length).toBeGreaterThan(100);
  expect((await collect(7)).is).toBe('Ok');
  await learner.engine?.pulled();
  expect(newCards()[0]?.wordId).toBe(7);
});
const newCards = () =>
  cards.select(learner.db, { state: 'new_' }).toSorted((a, b) => a.collectedAt - b.collectedAt);

test('a word that a full device cannot keep is not called collected', async () => {
  await learner.signIn();
  learner.goTo('none');
  learner.broken.insertOutboxEntry = () =>
    Promise.reject(new StorageError({ problem: 'full', text: '' }));
  expect(await collect(7)).toMatchObject({ failure: { is: 'cancelled' } });
});

test('a guest has no collection, so nothing waits', async () => {
  expect(await collect(7)).toMatchObject({ failure: { is: 'unauthorized' } });
  expect([waiting(), await learner.device.received('/api/collection')]).toEqual([[], []]);
});

test('only an archived word is refused for good', () => {
  expect(refusalFor(ApiFailure.conflict({}))).toBe('archived');
  expect(refusalFor(ApiFailure.forbidden({}))).toBe('other');
});

test('filters without effect are neither sent nor counted', () => {
  const blank = new CollectionFilters({ query: '  ' });
  expect([blank.asked, blank.activeFilterCount]).toEqual([{ sort: 'recent' }, 0]);
  const some = new CollectionFilters({ query: '  neko ', stage: 'new_', flag: 'leech' });
  expect(some.asked).toEqual({ q: 'neko', stage: 'new', flag: 'leech', sort: 'recent' });
  expect(some.copy({ stage: null }).activeFilterCount).toBe(2);
});

test('a card is read as far as it can be', () => {
  const read = collectedCardReader(1000);
  expect(read({ jlptLevel: 'N6', usuallyKana: 'true' })).toMatchObject({
    jlptLevel: 'n5',
    usuallyKana: false,
    srs: { state: 'review', stage: 'new_', due: 1000, intervalDays: 0, isPaused: false },
  });
  const srs = { intervalDays: '2.5', due: '', buriedUntil: '1970-01-01T00:00:02Z' };
  const card = read({ srs, unlocked: { count: 1, total: '3' } });
  expect(card).toMatchObject({ unlockedCount: 1, unlockedTotal: 3, srs: { intervalDays: 2.5 } });
  expect([card.srs.isBuried(1999), card.srs.isBuried(2000)]).toEqual([true, false]);
  expect(() => read({ expression: 7 })).toThrow('expression');
});

test('a level that nobody knows is left out of the figures', () => {
  const byLevel = [{ level: 'N6' }, { level: 'N4', collected: 2, total: 600 }];
  expect(readCollectionStats({ totals: { due: 3 }, byLevel })).toMatchObject({
    due: 3,
    mastered: 0,
    byLevel: [{ level: 'n4', collected: 2, total: 600 }],
  });
});
