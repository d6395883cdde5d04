import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

import { signedIn } from '../../shared/learners';
import { ok, textOf, type Json } from '../../shared/reply';
import { budi, TestClient } from '../../shared/test-client';
import { newCard } from '../../study/cards';
import { Study } from '../../study/study';

const client = new TestClient(budi);
const { ask } = client;
beforeEach(async () => {
  const { server } = client;
  server.post(
    '/card',
    signedIn((context, learner) => {
      const study = new Study(context.get('world'), learner);
      study.put('kanaCards', 'あ', newCard({ kana: 'あ' }, 'lesson'));
      return ok(context);
    }),
  );
  server.post(
    '/cards',
    signedIn((context, learner) => {
      const study = new Study(context.get('world'), learner);
      for (let id = 0; id < 500; id++) study.put('kanaCards', `${id}`, newCard({}, 'lesson'));
      for (const id of [1, 2]) {
        study.put('kanaCards', `due ${id}`, { ...newCard({}, 'lesson'), state: 'review' });
      }
      return ok(context);
    }),
  );
  await ask('/card', {});
});

const pull = (since = '') => ask(`/api/sync/pull?scopes=kanaCards&since=${since}`);

const review = (clientMutationId: string, changes: Json = {}) => ({
  clientMutationId,
  kind: 'review.kana',
  occurredAt: new Date().toISOString(),
  payload: { kana: 'あ', grade: 'easy', mode: 'scheduled', ...changes },
});

test('takes each change once, and one that is wrong does not cost the others', async () => {
  const entries = [review('a'), review('a'), review('b', { kana: 'い' }), null, review('c')];
  const { results } = await ask('/api/sync/push', { entries });
  expect(results).toEqual([
    { clientMutationId: 'a', status: 'applied' },
    { clientMutationId: 'a', status: 'replayed' },
    { clientMutationId: 'b', status: 'rejected', error: 'CARD_NOT_FOUND' },
    { clientMutationId: '', status: 'rejected', error: 'UNKNOWN_KIND' },
    { clientMutationId: 'c', status: 'applied' },
  ]);
  expect(await pull()).toMatchObject({
    changes: [{ id: 'あ', data: { reps: 2, state: 'review' } }],
  });
});

test('gives a device only what it does not have', async () => {
  const { cursor } = await pull();
  expect(await pull(String(cursor))).toMatchObject({ changes: [], cursor, hasMore: false });
  await ask('/api/sync/push', { entries: [review('a')] });
  expect(await pull(String(cursor))).toMatchObject({ changes: [{ data: { reps: 1 } }] });
});

test('an answer that arrives after a later one does not send the card back in time', async () => {
  await ask('/api/sync/push', { entries: [review('today')] });
  const before = await pull();
  const occurredAt = new Date(Date.now() - 5 * 86_400_000).toISOString();
  await ask('/api/sync/push', { entries: [{ ...review('earlier'), occurredAt }] });
  const dueOf = ({ changes }: Json) => (changes as { data: { due: string } }[])[0]?.data.due ?? '';
  expect(dueOf(await pull()) >= dueOf(before)).toBe(true);
});

test('a card, the statistics and the streak go by when it was seen, also after weeks without a connection', async () => {
  const days = [25, 24, 23].map((ago) => new Date(Date.now() - ago * 86_400_000).toISOString());
  const entries = days.map((doneAt) => ({ ...review(doneAt), doneAt }));
  await ask('/api/sync/push', { entries });
  expect(await pull()).toMatchObject({ changes: [{ data: { lastReviewAt: days.at(-1) } }] });
  const { heatmap } = await ask('/api/flashcard/stats');
  expect(heatmap).toEqual(days.map((doneAt) => ({ date: doneAt.slice(0, 10), count: 1 })));
  const { progress } = await ask('/api/user/home');
  expect(progress).toMatchObject({ streak: { longestStreak: 3 } });
});

test('a new device gets first what is due, and then everything', async () => {
  await ask('/cards', {});
  const told: string[][] = [];
  let page: Json = {};
  do {
    page = await pull(textOf(page.cursor));
    told.push((page.changes as { id: string }[]).map(({ id }) => id));
    if (told.length === 2) await ask('/api/sync/push', { entries: [review('a')] });
  } while (page.hasMore);
  expect(told[0]).toEqual(['due 1', 'due 2']);
  const all = told.slice(1).flat();
  expect([new Set(all).size, all.at(-1)]).toEqual([503, 'あ']); // what changed meanwhile is the last
});

test('a device that was away is told of no pile of what its learner knows', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  client.learner(budi).settings = { level: 'N4' };
  await ask('/api/flashcard/hub');
  vi.setSystemTime(Date.now() + 10 * 86_400_000);
  const { changes } = await ask('/api/sync/pull?scopes=wordCards'); // first what is due
  expect((changes as readonly Json[]).length).toBeLessThan(20);
});
