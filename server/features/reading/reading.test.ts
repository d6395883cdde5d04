import { beforeEach, expect, test } from 'vitest';

import { createServer } from '../../app';
import { seed } from '../../shared/learners';
import type { Json } from '../../shared/reply';
import type { Routes } from '../../shared/routes';

let server: Routes;
let headers: Record<string, string>;
beforeEach(() => {
  server = createServer();
  headers = { 'x-ui-locale': 'en' };
});

async function ask<T = Json>(method: string, path: string, body?: object) {
  const reply = await server.request(path, {
    method,
    headers,
    ...(body ? { body: JSON.stringify(body) } : {}),
  });
  const { data, total } = (await reply.json()) as { data: T; total?: number };
  return { status: reply.status, data, total };
}

async function signIn() {
  const { data } = await ask('POST', '/auth/login', { ...seed, email: 'budi@velunkora.test' });
  headers = { ...headers, authorization: `Bearer ${String(data.token)}` };
}

async function passage() {
  const { data } = await ask<readonly Json[]>('GET', '/api/reading/passages?level=N5');
  return { count: data.length, first: data[0] ?? {} };
}

test('the better reading counts, and brings XP once', async () => {
  await signIn();
  const { count, first } = await passage();
  expect([count, first.bestScore]).toEqual([16, undefined]);
  const read = (userInput: string) =>
    ask('POST', '/api/reading/check', { passageId: first.id, userInput });
  const half = await read('watashi no tomodachi wa ken san desu');
  expect(half.data).toMatchObject({ isNewBest: true, attemptCount: 1, persisted: true });
  const again = await read('watashi no tomodachi wa ken san desu');
  expect(again.data).toMatchObject({ isNewBest: false, attemptCount: 2, xpEarned: 0 });
  expect((await passage()).first).toMatchObject({
    bestScore: half.data.score,
    attemptCount: 2,
  });
});

test('guests read the first texts, and nothing is kept', async () => {
  const { count, first } = await passage();
  expect(count).toBe(4);
  const path = `/api/reading/passages/${String(first.id)}`;
  const { data: questions } = await ask<readonly Json[]>('GET', `${path}/questions`);
  expect(JSON.stringify(questions)).not.toMatch(/correct/i);
  const { data } = await ask('POST', `${path}/comprehension`, { answers: { q1: 1, q2: 0 } });
  expect(data).toMatchObject({ score: 33, correctCount: 1, totalCount: 3, xpEarned: 0 });
  expect(await ask('GET', '/api/reading/passages/constructor')).toMatchObject({ status: 404 });
});

test('who has seen the reference of a text gets no more XP for it, in that language', async () => {
  await signIn();
  const path = '/api/translate/passages/nice-to-meet-you';
  const reveal = () => ask('POST', `${path}/reveal`, { lang: 'en' });
  const check = (lang: string, userInput: string) =>
    ask('POST', '/api/translate/check', { passageId: 'nice-to-meet-you', lang, userInput });
  expect(await reveal()).toMatchObject({ status: 409 });
  expect((await check('en', '犬')).data).toMatchObject({ persisted: true, referenceSeen: false });
  const { data } = await reveal();
  const copied = (data.referenceJp as readonly string[]).join('\n');
  expect(copied).not.toContain('[');
  const seen = await check('en', copied);
  expect(seen.data).toMatchObject({ score: 1, isNewBest: true, referenceSeen: true, xpEarned: 0 });
  expect((await check('id', copied)).data).toMatchObject({ referenceSeen: false, xpEarned: 20 });
});

test('a grammar point is picked by the learner; one that is taken out leaves the reviews, and comes back first', async () => {
  await signIn();
  const browse = () => ask<readonly Json[]>('GET', '/api/grammar/browse?level=N5&page=1');
  const summary = async () => (await ask('GET', '/api/grammar/summary')).data;
  const { data: rows, total } = await browse();
  expect([rows.length, total]).toEqual([50, expect.any(Number)]);
  const picked = Number((await summary()).total);
  const at = rows.findIndex(({ collected }) => collected === false);
  const { id } = (rows[at] ?? {}).point as Json;
  await ask('POST', '/api/grammar/collect', { grammarPointId: id });
  const all = picked + 1;
  expect(await summary()).toMatchObject({ total: all });
  await ask('POST', '/api/grammar/remove', { grammarPointId: id });
  expect((await browse()).data[at]).toMatchObject({ collected: false, stage: null });
  expect(await summary()).toMatchObject({ total: all - 1, newRemaining: 0 });
  await ask('POST', '/api/grammar/collect', { grammarPointId: id });
  expect((await browse()).data[at]).toMatchObject({ collected: true, stage: 'new' });
  expect(await summary()).toMatchObject({ total: all });
  const { data } = await ask('GET', '/api/grammar/queue?limit=1');
  expect((data.cards as readonly Json[])[0]).toMatchObject({ grammarPointId: id });
  const unknown = await ask('POST', '/api/grammar/collect', { grammarPointId: 1 });
  expect(unknown.status).toBe(404);
});
