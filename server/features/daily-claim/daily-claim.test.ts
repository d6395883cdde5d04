import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { matchesAnswerHash } from '../../../src/core/text/answer-hash';
import { wordsOfN4 } from '../../content/words';
import type { Json } from '../../shared/reply';
import { dewi, TestClient } from '../../shared/test-client';
import { cardIdOf, collectWord } from '../../study/collect-word';
import { Study } from '../../study/study';

interface Card {
  readonly cardId: number;
  readonly wordId: number;
  readonly nonce: string;
  readonly correctToken: string;
  readonly jlptLevel: string;
  readonly status: string;
  readonly choices: readonly { readonly senseId: number; readonly text: string }[];
}
type Today = Json & { readonly pack: { readonly cards: readonly Card[] } | null };

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2030-05-01T23:00Z') }));
afterEach(() => vi.useRealTimers());
const client = new TestClient(dewi);
const { ask, send } = client;

const today = () => ask<Today>('/api/daily-claim/today');
const open = () => send('/api/daily-claim/open', { clientMutationId: 'open' });
const cardsOf = ({ pack }: Today) => pack?.cards ?? [];

const choiceOf = ({ nonce, correctToken: token, choices }: Card, isRight: boolean) =>
  choices.find(({ senseId }) => matchesAnswerHash({ nonce, token }, String(senseId)) === isRight)
    ?.senseId;

let sent = 0;
const answer = (
  card: Card,
  isRight = true,
  clientMutationId = `answer ${++sent}`,
  occurredAt?: string,
) =>
  send('/api/daily-claim/answer', {
    cardId: card.cardId,
    selectedSenseId: choiceOf(card, isRight),
    clientMutationId,
    ...(occurredAt && { occurredAt }),
  });

const xp = async () => ((await ask('/api/user/home')).progress as Json).xp as number;
const packsOnHome = async () =>
  ((await ask('/api/user/home')).dailyClaim as Json).remaining as number;

test('a day brings one pack, and each of its words comes into the collection', async () => {
  expect(await today()).toMatchObject({ quota: 5, remaining: 5, claimedToday: 0, pack: null });
  const { data } = await open();
  const cards = cardsOf(data as Today);
  expect(cards).toHaveLength(5);
  expect(cards.every(({ choices }) => new Set(choices.map(({ text }) => text)).size === 4)).toBe(
    true,
  );
  expect(await packsOnHome()).toBe(1);
  const [first, ...others] = cards as [Card, ...Card[]];
  expect((await answer(first, false)).data).toEqual({ correct: false, attemptsLeft: 1 });
  expect((await answer(first, false)).data).toMatchObject({
    resolved: {
      status: 'revealed',
      correctSenseId: choiceOf(first, true),
      xpEarned: 0,
      collected: true,
    },
  });
  const replies = [];
  for (const card of others) replies.push((await answer(card)).data);
  expect(replies.at(-1)).toMatchObject({
    correct: true,
    resolved: { status: 'claimed', collected: true },
    packComplete: { accuracy: 0.8, bonusXp: 10 },
  });
  expect(await today()).toMatchObject({ remaining: 0, claimedToday: 5 });
  expect(await packsOnHome()).toBe(0);
  expect((await open()).status).toBe(403);
  const collected = await ask<
    {
      wordId: number;
    }[]
  >('/api/collection?pageSize=50');
  const ids = JSON.stringify(collected);
  expect(cards.every(({ wordId }) => ids.includes(String(wordId)))).toBe(true);
});

test('two devices share a pack, and a card pays once', async () => {
  const [first] = cardsOf((await open()).data as Today) as [Card];
  expect(cardsOf((await open()).data as Today)[0]).toEqual(first);
  const before = await xp();
  const reply = await answer(first, true, 'lost');
  const after = await xp();
  expect(after).toBeGreaterThan(before);
  expect(await answer(first, true, 'lost')).toEqual(reply);
  expect((await answer(first)).status).toBe(409);
  expect(await xp()).toBe(after);
});

test('a pack ends with its day; what was not answered comes back in the next one', async () => {
  const [first, ...others] = cardsOf((await open()).data as Today) as [Card, ...Card[]];
  const reply = await answer(first, true, 'late');
  vi.setSystemTime(Date.parse('2030-05-02T00:00Z'));
  expect(await answer(first, true, 'late')).toEqual(reply);
  expect((await answer(others[0] as Card)).status).toBe(404);
  expect(await today()).toMatchObject({ remaining: 5, pack: null });
  const next = cardsOf((await open()).data as Today).map(({ wordId }) => wordId);
  expect(next).toEqual(expect.arrayContaining(others.map(({ wordId }) => wordId)));
  expect(next).not.toContain(first.wordId);
});

test('who began with N4 gets words of N4', async () => {
  await ask('/api/user/onboarding', { level: 'N4' });
  const { data } = await open();
  expect(cardsOf(data as Today).map(({ jlptLevel }) => jlptLevel)).toEqual(Array(5).fill('N4'));
});

test('what is known comes in no pack, and stays known where it lies in one', async () => {
  const [first] = cardsOf((await open()).data as Today) as [Card];
  await ask('/api/user/onboarding', { level: 'N4' });
  const study = new Study(client.world, client.learner(dewi));
  const card = () => study.find('wordCards', cardIdOf(first.wordId))?.data;
  await today();
  expect(card()).toMatchObject({ state: 'review' });
  await answer(first);
  expect([card()?.state, Number(card()?.intervalDays) > 30]).toEqual(['review', true]);
  for (const { id } of wordsOfN4) collectWord(study, id);
  vi.setSystemTime(Date.parse('2030-05-02T06:00Z'));
  expect(await today()).toMatchObject({ remaining: 0, exhausted: true });
});

test('an answer that arrives days later counts for the day on which it was given', async () => {
  const [first, second, third] = cardsOf((await open()).data as Today) as [Card, Card, Card];
  const before = await xp();
  vi.setSystemTime(Date.parse('2030-05-02T06:00Z'));
  expect((await answer(first, true, 'kept', '2030-05-01T23:59:00Z')).status).toBe(200);
  expect(await xp()).toBe(before + 8);
  expect(await today()).toMatchObject({ claimedToday: 0, pack: null });
  for (const day of ['02', '03', '14']) {
    vi.setSystemTime(Date.parse(`2030-05-${day}T06:00Z`));
    await open();
  }
  expect((await answer(second, true, 'behind others', '2030-05-01T23:59:00Z')).status).toBe(200);
  vi.setSystemTime(Date.parse('2030-05-16T06:00Z'));
  expect((await answer(third, true, 'too late', '2030-05-01T23:59:00Z')).status).toBe(404);
});
