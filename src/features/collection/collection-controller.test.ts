import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { TestLearner } from '../../core/account/test-learner';
import { outboxProvider } from '../../core/data/sync/providers';
import { cards, outboxEntries } from '../../core/data/tables/schema';
import { noticeProvider } from '../../core/design/overlay/notices';
import { collectionControllerProvider, collectionStats } from './collection-controller';

/** The server reads its whole dictionary first. */

let learner: TestLearner;
beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn(seed.email);
  learner.container.subscribe(collectionControllerProvider, () => {});
  learner.container.subscribe(collectionStats, () => {});
  await learner.engine?.syncNow();
  await expect.poll(() => learner.container.read(collectionStats)).not.toBeNull();
  await expect.poll(() => state().isLoading).toBe(false);
});
const collection = () => learner.container.control(collectionControllerProvider);
const state = () => learner.container.read(collectionControllerProvider);
const notice = () => learner.container.read(noticeProvider);
const asked = async () => (await learner.device.received('/api/collection')).length;

function firstCard() {
  const [card] = state().items;
  if (!card) throw new Error('The collection is empty.');
  return card;
}
const kept = (wordId: number) => cards.select(learner.db, { entityKey: `${wordId}:jp_to_en` })[0];
const listed = (wordId: number) => state().items.find((card) => card.wordId === wordId)?.srs;

test('a full page says that another follows, and no card is listed twice', async () => {
  expect([state().items.length, state().hasMore]).toEqual([30, true]);
  await collection().loadMore();
  await collection().loadMore();
  const ids = state().items.map(({ wordId }) => wordId);
  expect(new Set(ids).size).toBe(learner.container.read(collectionStats)?.collected);
  expect(state().hasMore).toBe(false);
});

test('while the server does not answer, the cards are those that last loaded', async () => {
  const before = state().items.length;
  const answer = learner.device.holdAnswers();
  await learner.open();
  learner.container.subscribe(collectionControllerProvider, () => {});
  await learner.device.clock.pass(3000);
  await expect.poll(() => state().items.length).toBe(before);
  expect(state()).toMatchObject({ isLoading: true, stale: null });
  answer();
  await expect.poll(() => state().isLoading).toBe(false);
  expect(state()).toMatchObject({ stale: null, hasMore: true });
});

test('who comes back after the reviews sees where the cards stand now', async () => {
  await learner.device.clock.pass(120_000);
  const body = { ok: true, data: [] };
  await learner.device.tellServer('faults', { path: '/api/collection', status: 200, body });
  learner.container.invalidate(collectionControllerProvider);
  collection().freshen();
  await expect.poll(() => state()).toMatchObject({ isLoading: false, items: [] });
});

test('the list is read anew for who comes back from one review, and not for who has done nothing', async () => {
  const askedAnew = async () => {
    const before = await asked();
    collection().freshen();
    await learner.settle();
    return (await asked()) > before;
  };
  expect([await askedAnew(), await askedAnew()]).toEqual([true, false]);
  const change = { kind: 'notifications', path: '/api/notifications/mark-read', body: { ids: [] } };
  await learner.container.read(outboxProvider).enqueue(change);
  await learner.settle();
  expect(await askedAnew()).toBe(true);
});

test('who looks at the cards behind a tunnel sees them as they are after the work in it', async () => {
  learner.goTo('none');
  const change = { kind: 'notifications', path: '/api/notifications/mark-read', body: { ids: [] } };
  await learner.container.read(outboxProvider).enqueue(change);
  await learner.settle();
  const body = { ok: true, data: [] };
  await learner.device.tellServer('faults', { path: '/api/collection', status: 200, body });
  learner.goTo('wifi');
  await expect.poll(() => state()).toMatchObject({ isLoading: false, items: [] });
});

test('typing is searched once the learner rests, and the same filters ask for nothing', async () => {
  const before = await asked();
  const { romaji } = firstCard();
  for (const text of ['n', 'ne', romaji]) collection().setQuery(text);
  await learner.device.clock.pass(140);
  expect(await asked()).toBe(before);
  await learner.device.clock.pass(200);
  expect(await asked()).toBe(before + 1);
  expect(state().items.every((card) => card.romaji.includes(romaji))).toBe(true);
  collection().applyFilters(state().query.copy({}));
  await learner.settle();
  expect(await asked()).toBe(before + 1);
});

test('a paused card leaves the reviews on this device at once, and comes back as it was', async () => {
  const card = firstCard();
  await collection().pauseCard(card);
  await learner.settle();
  expect(listed(card.wordId)?.isPaused).toBe(true);
  expect(kept(card.wordId)?.suspendedAt).not.toBeNull();
  notice()?.action?.run();
  await learner.settle();
  expect(notice()?.text.en).toContain('is back in reviews');
  expect(listed(card.wordId)).toEqual(card.srs);
  expect(kept(card.wordId)?.suspendedAt).toBeNull();
});

test('a card resumed without a connection is shown so, and no failure is told', async () => {
  const card = firstCard();
  await collection().pauseCard(card);
  await learner.settle();
  learner.goTo('none');
  await collection().resumeCard(card.wordId, '猫');
  expect(notice()?.text.en).toContain('猫 is back in reviews');
  expect([listed(card.wordId)?.isPaused, kept(card.wordId)?.suspendedAt]).toEqual([false, null]);
});

test('a reset card is a new one on this device too', async () => {
  collection().applyFilters(state().query.copy({ stage: 'master' }));
  await learner.settle();
  const { wordId } = firstCard();
  expect(kept(wordId)?.state).toBe('review');
  await collection().resetCard(firstCard());
  await learner.settle();
  expect([listed(wordId), kept(wordId)?.state]).toEqual([undefined, 'new_']);
});

test('what the server refuses is told, one change at a time', async () => {
  const { wordId } = firstCard();
  const fault = {
    path: '/api/collection',
    method: 'POST',
    status: 409,
    body: { ok: false, code: 'NO' },
  };
  await learner.device.tellServer('faults', fault);
  await Promise.all([collection().resumeCard(wordId, '猫'), collection().pauseCard(firstCard())]);
  expect(notice()?.text.en).toContain('archived');
  expect(listed(wordId)?.isPaused).toBe(false);
  const before = state().items;
  await learner.device.refuseNext(`/api/collection/${wordId}/reset`);
  await collection().resetCard(firstCard());
  expect(notice()?.text.en).toBe("That didn't go through. Try again in a moment.");
  expect([state().items, state().failure]).toEqual([before, null]);
});

test('a card paused and another begun anew without a connection are so at once, and behind it', async () => {
  const [paused, anew] = state().items.filter(({ srs }) => srs.stage !== 'new_');
  if (!paused || !anew) throw new Error('Nothing was studied.');
  learner.goTo('none');
  await collection().pauseCard(paused);
  expect(listed(paused.wordId)?.isPaused).toBe(true);
  await collection().resetCard(anew);
  expect(notice()?.text.en).toContain('starts over');
  expect([kept(paused.wordId)?.suspendedAt, kept(anew.wordId)?.state]).toEqual([
    expect.any(Number),
    'new_',
  ]);
  await collection().refresh(); // reads what was listed before
  expect(listed(paused.wordId)?.isPaused).toBe(true);
  learner.device.loseNextAnswer();
  learner.goTo('wifi');
  await learner.device.clock.pass(2000);
  await collection().refresh();
  expect(listed(paused.wordId)?.isPaused).toBe(true);
  expect(listed(anew.wordId)?.stage).toBe('new_');
});

test('a card whose pause never reached the server is back once that was thrown away', async () => {
  const { wordId } = firstCard();
  learner.goTo('none');
  await collection().pauseCard(firstCard());
  outboxEntries.update(learner.db, {}, { status: 'rejected' });
  learner.goTo('wifi');
  await learner.engine?.discardAllOutboxEntries();
  await expect.poll(() => kept(wordId)?.suspendedAt).toBeNull();
});

test('a card that is taken back without a connection stays so, whatever was listed before', async () => {
  const { wordId, expression } = firstCard();
  await collection().pauseCard(firstCard());
  await collection().refresh();
  learner.goTo('none');
  await collection().resumeCard(wordId, expression);
  await collection().refresh();
  expect(listed(wordId)?.isPaused).toBe(false);
  await collection().pauseCard(firstCard());
  await collection().refresh();
  expect(listed(wordId)?.isPaused).toBe(true);
});

test('without a connection what was listed before is listed again', async () => {
  const before = state().items;
  learner.goTo('none');
  await collection().refresh();
  expect([state().stale?.is, state().items]).toEqual(['network', before]);
});
