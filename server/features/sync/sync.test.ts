import { beforeEach, expect, test } from 'vitest';

import { createServer } from '../../app';
import { newCard } from '../../shared/cards';
import { seed, signedIn } from '../../shared/learners';
import { ok, textOf, type Json } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { Study } from '../../shared/study';

let server: Routes;
let headers: { authorization: string };
beforeEach(async () => {
  server = createServer();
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
  const { token } = await send('/auth/login', { ...seed, email: 'budi@velunkora.test' });
  headers = { authorization: `Bearer ${String(token)}` };
  await send('/card', {});
});

async function send(path: string, body: object): Promise<Json> {
  const reply = await server.request(path, { method: 'POST', headers, body: JSON.stringify(body) });
  return ((await reply.json()) as { data: Json }).data;
}

async function pull(since = ''): Promise<Json> {
  const reply = await server.request(`/api/sync/pull?scopes=kanaCards&since=${since}`, { headers });
  return ((await reply.json()) as { data: Json }).data;
}

const review = (clientMutationId: string, changes: Json = {}) => ({
  clientMutationId,
  kind: 'review.kana',
  occurredAt: new Date().toISOString(),
  payload: { kana: 'あ', grade: 'easy', mode: 'scheduled', ...changes },
});

test('takes each change once, and one that is wrong does not cost the others', async () => {
  const entries = [review('a'), review('a'), review('b', { kana: 'い' }), null, review('c')];
  const { results } = await send('/api/sync/push', { entries });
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
  await send('/api/sync/push', { entries: [review('a')] });
  expect(await pull(String(cursor))).toMatchObject({ changes: [{ data: { reps: 1 } }] });
});

test('an answer that arrives after a later one does not send the card back in time', async () => {
  await send('/api/sync/push', { entries: [review('today')] });
  const before = await pull();
  const occurredAt = new Date(Date.now() - 5 * 86_400_000).toISOString();
  await send('/api/sync/push', { entries: [{ ...review('earlier'), occurredAt }] });
  const dueOf = ({ changes }: Json) => (changes as { data: { due: string } }[])[0]?.data.due ?? '';
  expect(dueOf(await pull()) >= dueOf(before)).toBe(true);
});

test('a new device gets first what is due, and then everything', async () => {
  await send('/cards', {});
  const told: string[][] = [];
  let page: Json = {};
  do {
    page = await pull(textOf(page.cursor));
    told.push((page.changes as { id: string }[]).map(({ id }) => id));
    if (told.length === 2) await send('/api/sync/push', { entries: [review('a')] });
  } while (page.hasMore);
  expect(told[0]).toEqual(['due 1', 'due 2']);
  const all = told.slice(1).flat();
  expect([new Set(all).size, all.at(-1)]).toEqual([503, 'あ']); // what changed meanwhile is the last
});
