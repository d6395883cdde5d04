/*
 * Sends requests to a server in memory and checks the reading and translation practices from
 * outside, by status and JSON alone. Before each test `server` and `headers` are made anew, so a
 * test starts as a guest until it calls `signIn`, whose token `ask` then sends along. Both are
 * variables of the module, so these tests cannot run side by side.
 */
import { beforeEach, expect, test } from 'vitest';

import { createServer } from '../app';
import { seed } from './learners';
import type { Json } from './reply';
import type { Routes } from './routes';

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
  // Only the email differs from `seed`, so the login works as long as both accounts share the
  // other credentials.
  const { data } = await ask('POST', '/auth/login', { ...seed, email: 'budi@velunkora.test' });
  headers = { ...headers, authorization: `Bearer ${String(data.token)}` };
}

/**
 * An empty list gives `{}` as `first`, so a test fails at its expectation and not while reading a
 * field.
 */
async function shelfOf(practice: string) {
  const { data } = await ask<readonly Json[]>('GET', `/api/${practice}/passages?level=N5`);
  return { count: data.length, first: data[0] ?? {} };
}

/**
 * `all` is the length of the list after signing in, `forGuests` the length without.
 */
const practices = [
  { practice: 'reading', all: 16, forGuests: 4, typed: 'watashi no tomodachi wa ken san desu' },
  { practice: 'translate', all: 9, forGuests: 3, typed: '私はサリです。' },
];

test.each(practices)(
  'in $practice the better attempt counts, and brings XP once',
  async ({ practice, all, typed }) => {
    await signIn();
    const { count, first } = await shelfOf(practice);
    expect([count, first.bestScore]).toEqual([all, undefined]);
    const attempt = { passageId: first.id, userInput: typed };
    const { data } = await ask('POST', `/api/${practice}/check`, attempt);
    expect(data).toMatchObject({ isNewBest: true, attemptCount: 1, persisted: true });
    // The same text again scores the same, and a tie is no new best: the count goes to 2, the XP
    // stays 0.
    const again = await ask('POST', `/api/${practice}/check`, attempt);
    expect(again.data).toMatchObject({ isNewBest: false, attemptCount: 2, xpEarned: 0 });
    const best = { bestScore: data.score, attemptCount: 2 };
    expect((await shelfOf(practice)).first).toMatchObject(best);
  },
);

test.each(practices)(
  'in $practice guests see the first texts, and nothing is kept',
  async ({ practice, forGuests, typed }) => {
    const { count, first } = await shelfOf(practice);
    expect(count).toBe(forGuests);
    const attempt = { passageId: first.id, userInput: typed };
    const { data } = await ask('POST', `/api/${practice}/check`, attempt);
    expect(data).toMatchObject({ score: expect.any(Number), xpEarned: 0, persisted: false });
    // The list must look just as before the attempt, with no score or count added.
    expect((await shelfOf(practice)).first).toEqual(first);
    // Every plain object inherits `constructor`, so a bare lookup by id would find a function
    // where no passage is.
    expect(await ask('GET', `/api/${practice}/passages/constructor`)).toMatchObject({
      status: 404,
    });
  },
);

test('questions come without their answers, which guests may try, too', async () => {
  const path = `/api/reading/passages/${String((await shelfOf('reading')).first.id)}`;
  const { data: questions } = await ask('GET', `${path}/questions`);
  // Searches the whole answer as text, so a telling field name is caught at any depth.
  expect(JSON.stringify(questions)).not.toMatch(/correct/i);
  // The third question is left out and still counts: 1 right of 3 gives 33, on a scale of 100.
  const { data } = await ask('POST', `${path}/comprehension`, { answers: { q1: 1, q2: 0 } });
  expect(data).toMatchObject({ score: 33, correctCount: 1, totalCount: 3, xpEarned: 0 });
});

test('who has seen the reference of a text gets no more XP for it, in that language', async () => {
  await signIn();
  const path = '/api/translate/passages/nice-to-meet-you';
  const reveal = () => ask('POST', `${path}/reveal`, { lang: 'en' });
  const check = (lang: string, userInput: string) =>
    ask('POST', '/api/translate/check', { passageId: 'nice-to-meet-you', lang, userInput });
  // Before a first attempt the reference is refused; a single wrong answer, as below, is enough to
  // open it.
  expect(await reveal()).toMatchObject({ status: 409 });
  expect((await check('en', '犬')).data).toMatchObject({ persisted: true, referenceSeen: false });
  const { data } = await reveal();
  const copied = (data.referenceJp as readonly string[]).join('\n');
  expect(copied).not.toContain('[');
  const seen = await check('en', copied);
  // The copy still earns the full score, here 1, and becomes the best; only the XP is withheld.
  expect(seen.data).toMatchObject({ score: 1, isNewBest: true, referenceSeen: true, xpEarned: 0 });
  // Having seen the reference counts for `en` alone, so the same text under `id` still brings 20
  // XP.
  expect((await check('id', copied)).data).toMatchObject({ referenceSeen: false, xpEarned: 20 });
});
