/*
 * Runs reading and translation through their routes, as a learner and as a guest, to see what is
 * kept, what is withheld and when XP is given. What the two have in common is tested from one
 * table, and what is special to either has a test of its own below. Here ask gives the data of a
 * reply, and send the reply with its status.
 */
import { expect, test } from 'vitest';

import type { Json } from '../shared/reply';
import { budi, TestClient } from '../shared/test-client';

const { ask, become, send } = new TestClient();

async function shelfOf(practice: string) {
  const data = await ask<readonly Json[]>(`/api/${practice}/passages?level=N5`);
  return { count: data.length, first: data[0] ?? {} };
}

const practices = [
  { practice: 'reading', all: 16, forGuests: 4, typed: 'watashi no tomodachi wa ken san desu' },
  { practice: 'translate', all: 9, forGuests: 3, typed: '私はサリです。' },
];

test.each(practices)(
  'in $practice the better attempt counts, and brings XP once',
  async ({ practice, all, typed }) => {
    become(budi);
    const { count, first } = await shelfOf(practice);
    expect([count, first.bestScore]).toEqual([all, undefined]);
    const attempt = { passageId: first.id, userInput: typed };
    const data = await ask(`/api/${practice}/check`, attempt);
    expect(data).toMatchObject({ isNewBest: true, attemptCount: 1, persisted: true });
    // The attempt has no clientMutationId, so sending it again is a second attempt and not a
    // repeat. The same score betters nothing and earns 0.
    const again = await send(`/api/${practice}/check`, attempt);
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
    const data = await ask(`/api/${practice}/check`, attempt);
    expect(data).toMatchObject({ score: expect.any(Number), xpEarned: 0, persisted: false });
    expect((await shelfOf(practice)).first).toEqual(first);
    // Plain objects inherit something under this name, but no text has it as its id, so it must be
    // unknown.
    expect(await send(`/api/${practice}/passages/constructor`)).toMatchObject({
      status: 404,
    });
  },
);

test('questions come without their answers, which guests may try, too', async () => {
  const path = `/api/reading/passages/${String((await shelfOf('reading')).first.id)}`;
  const questions = await ask(`${path}/questions`);
  expect(JSON.stringify(questions)).not.toMatch(/correct/i);
  const data = await ask(`${path}/comprehension`, { answers: { q1: 1, q2: 0 } });
  // Two answers are sent for three questions. One is right, and 1 of 3 gives 33.
  expect(data).toMatchObject({ score: 33, correctCount: 1, totalCount: 3, xpEarned: 0 });
});

test('who has seen the reference of a text gets no more XP for it, in that language', async () => {
  become(budi);
  const path = '/api/translate/passages/nice-to-meet-you';
  const reveal = () => send(`${path}/reveal`, { lang: 'en' });
  const check = (lang: string, userInput: string) =>
    send('/api/translate/check', { passageId: 'nice-to-meet-you', lang, userInput });
  // The reference is refused until something has been handed in; a single word is enough.
  expect(await reveal()).toMatchObject({ status: 409 });
  expect((await check('en', '犬')).data).toMatchObject({ persisted: true, referenceSeen: false });
  const { data } = await reveal();
  const copied = (data.referenceJp as readonly string[]).join('\n');
  expect(copied).not.toContain('[');
  const seen = await check('en', copied);
  // A full score is a new best, but after the reveal it brings no XP. The other language has not
  // been revealed and still brings 20.
  expect(seen.data).toMatchObject({ score: 1, isNewBest: true, referenceSeen: true, xpEarned: 0 });
  expect((await check('id', copied)).data).toMatchObject({ referenceSeen: false, xpEarned: 20 });
});
