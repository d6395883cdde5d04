import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { cardEntityKey } from '../../../src/core/data/stores/card-identity';
import { cardKinds, cardScopes } from '../../../src/core/models/card-kinds';
import { matchesAnswerHash, type AnswerToken } from '../../../src/core/text/answer-hash';
import { normalizeClozeAnswer } from '../../../src/core/text/typed-answer';
import { readCardContent } from '../../../src/features/flashcards/kinds/card-content';
import type { Json } from '../../shared/reply';
import { budi, dewi, TestClient } from '../../shared/test-client';

const day = 86_400_000;

const { ask, become, learner, send, speak } = new TestClient(dewi, 'id');
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

const cardsIn = async (path: string) => (await ask(path)).cards as readonly Json[];
const cram = async (choice: object) =>
  (await ask('/api/flashcard/cram/start', choice)).cards as readonly Json[];
const contentOf = (card: Json) => readCardContent(card) ?? expect.fail();
const typesOf = (cards: readonly Json[]) => [...new Set(cards.map((card) => contentOf(card).kind))];

interface Hub {
  readonly decks: Record<string, { due: number; newAvailable: number; total: number }>;
  readonly queue: Json;
  readonly stats: Json;
}
const hub = () => ask<Hub>('/api/flashcard/hub');

interface Row {
  readonly id: string;
  readonly scope: string;
  readonly data: Json;
}
async function rows(): Promise<readonly Row[]> {
  const page = await ask(`/api/sync/pull?scopes=${cardScopes.join()}&limit=2000`);
  return page.changes as readonly Row[];
}

const keyOf = (card: Json) => cardEntityKey(contentOf(card));

const reviewOf = ({ id, scope, data }: Row, grade = 'good') => ({
  clientMutationId: `${id} ${Date.now()}`,
  kind: Object.values(cardKinds).find((kind) => kind.scope === scope)?.change,
  occurredAt: new Date().toISOString(),
  payload: { ...data, grade, mode: 'scheduled' },
});
const push = (...entries: object[]) => ask('/api/sync/push', { entries });

test('a learner with a past has cards in every state, and reviews that led there', async () => {
  const { decks, queue, stats } = await hub();
  expect(queue).toMatchObject({ newPerDay: 20, newRemainingToday: 20, reverseEnabled: false });
  expect(stats).toMatchObject({ leeches: 1, mastered: expect.any(Number) as number });
  for (const deck of ['words', 'kana', 'grammar']) expect(decks[deck]?.due).toBeGreaterThan(2);
  const words = (await rows()).filter(({ scope }) => scope === 'wordCards');
  expect(new Set(words.map(({ data }) => data.state))).toEqual(
    new Set(['new', 'learning', 'relearning', 'review']),
  );
  const { heatmap } = await ask('/api/flashcard/stats?days=63');
  expect((heatmap as unknown[]).length).toBeGreaterThan(45);
});

test('the queue begins with what is due and the new cards of today; those of later days follow', async () => {
  const cards = await cardsIn('/api/flashcard/queue?deck=all&limit=2000');
  const known = new Map((await rows()).map(({ id, data }) => [id, data]));
  const now = new Date().toISOString();
  const order = cards.map((card) => {
    const { state, due } = known.get(keyOf(card)) ?? {};
    if (state === 'new') return 'new';
    return String(due) <= now ? 'due' : `later ${String(due)}`;
  });
  const due = order.lastIndexOf('due') + 1;
  expect(order.slice(0, due + 20)).toEqual([
    ...Array<string>(due).fill('due'),
    ...Array<string>(20).fill('new'),
  ]);
  const later = order.filter((one) => one.startsWith('later'));
  expect([later, order.length]).toEqual([later.toSorted(), known.size]);
  expect(order.indexOf(later[0] ?? '')).toBeLessThan(order.lastIndexOf('new'));
});

/** Any other kind may be among them. */
const manyKinds = expect.arrayContaining(['grammar', 'kana', 'word']) as string[];

test.each([
  ['deck=all&limit=500', manyKinds],
  ['deck=words', ['word']],
  ['deck=kana', ['kana']],
  ['deck=reverse', []],
  ['limit=3', null],
])('the queue for %s', async (query, types) => {
  const cards = await cardsIn(`/api/flashcard/queue?${query}`);
  if (types) expect(typesOf(cards).sort()).toEqual(types);
  else expect(cards).toHaveLength(3);
});

interface Cloze {
  readonly sentence: string;
  readonly reading: string;
  readonly choices: readonly string[];
  readonly choicesReading: readonly string[];
  readonly answerToken: AnswerToken;
  readonly acceptTokens: readonly AnswerToken[];
}

test('one choice of a sentence is right, and may be typed as it is written or read', async () => {
  const cards = await cardsIn('/api/grammar/queue?limit=50');
  expect(cards.length).toBeGreaterThan(10);
  const places = new Set<number>();
  for (const { cloze } of cards) {
    const { choices, choicesReading, answerToken, acceptTokens, ...texts } = cloze as Cloze;
    const right = choices.filter((choice) => matchesAnswerHash(answerToken, choice));
    const at = choices.indexOf(right[0] ?? '');
    places.add(at);
    expect([right.length, choices.length]).toEqual([1, 4]);
    for (const typed of [choices[at], choicesReading[at]]) {
      const answer = normalizeClozeAnswer(typed ?? '');
      expect(acceptTokens.some((token) => matchesAnswerHash(token, answer))).toBe(true);
    }
    expect([texts.sentence, texts.reading].join()).toMatch(/\{blank\}.*\{blank\}/);
    expect(texts.reading).not.toMatch(/[\p{Script=Han}[\]]/u);
  }
  expect(places.size).toBeGreaterThan(2);
});

test('an answer may be typed as people say it', async () => {
  const cards = await cardsIn('/api/grammar/queue?limit=100');
  const card = cards.find(({ point }) => (point as Json).title === 'ではありません');
  const tokens = (card?.cloze as Cloze | undefined)?.acceptTokens ?? [];
  const accepted = ['じゃないです', 'じゃありません', 'じゃない', 'くないです'].filter((answer) =>
    tokens.some((token) => matchesAnswerHash(token, answer)),
  );
  expect(accepted).toEqual(['じゃないです', 'じゃありません', 'じゃない']);
});

test.each([
  ['id', ['air'], ['kata benda']],
  ['en', ['water'], ['noun']],
] as const)(
  'words are explained in the language of the learner (%s)',
  async (locale, meanings, classes) => {
    speak(locale);
    const cards = await cardsIn('/api/flashcard/browse?level=N5&limit=800');
    const water = { meanings, partOfSpeech: classes, kana: 'みず', romaji: 'mizu' };
    expect(cards.find(({ expression }) => expression === '水')).toMatchObject(water);
    expect(await cardsIn('/api/flashcard/browse?level=N5')).toHaveLength(50);
    expect(await cardsIn('/api/flashcard/browse?level=N3')).toEqual([]);
  },
);

test('what only lies ready for later days counts nowhere', async () => {
  const { decks, queue } = await hub();
  const seen = (await rows()).filter(({ data }) => data.state !== 'new');
  const isWord = ({ id }: Row) => id.endsWith(':jp_to_en');
  const { total, newAvailable } = decks.words ?? {};
  expect(total).toBe(seen.filter(isWord).length + Number(newAvailable));
  const newToday = Object.values(decks).reduce((sum, deck) => sum + deck.newAvailable, 0);
  expect(newToday).toBe(queue.newRemainingToday);
  const { totals } = await ask('/api/flashcard/stats');
  expect(totals).toMatchObject({ words: seen.filter(isWord).length, new: 0 });
});

test('new cards for a month are always at hand, and each day brings no more than its number', async () => {
  become(budi);
  for (let date = 1; date < 4; date++) {
    await hub();
    const unseen = (await rows()).filter(({ data }) => data.state === 'new');
    expect(unseen).toHaveLength(600);
    await push(...unseen.slice(0, 20).map((row) => reviewOf(row)));
    expect((await hub()).queue).toMatchObject({ newRemainingToday: 0 });
    vi.setSystemTime(Date.now() + day);
  }
});

test('grammar comes only to those who pick it, and has a number of its own', async () => {
  become(budi);
  const grammar = async () => (await rows()).filter(({ scope }) => scope === 'grammarCards');
  const reviewed = await grammar();
  const points = await ask<readonly Json[]>('/api/grammar/browse?level=N5');
  const open = points.filter(({ collected }) => collected === false).slice(0, 6);
  expect((await hub()).decks.grammar).toMatchObject({ newAvailable: 0, total: reviewed.length });
  for (const { point } of open) {
    await ask('/api/grammar/collect', { grammarPointId: (point as Json).id });
  }
  const isNew = ({ data }: Row) => data.state === 'new';
  const unseen = (await grammar()).filter(isNew);
  expect(unseen).toHaveLength(6);
  await push(...unseen.slice(0, 3).map((row) => reviewOf(row)));
  expect(await ask('/api/grammar/summary')).toMatchObject({ newRemaining: 2 });
  expect((await hub()).queue).toMatchObject({ newRemainingToday: 20 });
});

test('an undo by name takes back that review or none', async () => {
  const [first, second] = await rows();
  if (!first || !second) throw new Error('No cards');
  const reviews = [reviewOf(first, 'again'), reviewOf(second, 'again')];
  await push(...reviews);
  const undo = (clientMutationId: string) => send('/api/flashcard/undo', { clientMutationId });
  expect((await undo('unknown')).status).toBe(404);
  expect((await undo(reviews[0]?.clientMutationId ?? '')).status).toBe(200);
  const now = await rows();
  expect(now.find(({ id }) => id === first.id)?.data).toEqual(first.data);
  expect(now.find(({ id }) => id === second.id)?.data).not.toEqual(second.data);
});

test('undo takes back one review after the other, and there is nothing before the first', async () => {
  const [first, second] = await rows();
  if (!first || !second) throw new Error('No cards');
  const cardOf = async ({ id }: Row) => (await rows()).find((row) => row.id === id)?.data;
  await push(reviewOf(first, 'again'), reviewOf(second, 'again'));
  expect(await ask('POST /api/flashcard/undo')).toEqual({ reverted: true });
  expect(await cardOf(second)).toEqual(second.data);
  expect(await cardOf(first)).not.toEqual(first.data);
  expect(await ask('POST /api/flashcard/undo')).toEqual({ reverted: true });
  expect(await cardOf(first)).toEqual(first.data);
  expect((await send('POST /api/flashcard/undo')).status).toBe(404);
});

test('the reverse deck has a card for each word that was seen; switched off it is hidden, and keeps them', async () => {
  const reverse = () => cardsIn('/api/flashcard/queue?deck=reverse');
  const switchTo = (enabled: boolean) => ask('/api/flashcard/reverse', { enabled });
  expect(await switchTo(true)).toEqual({ enabled: true });
  const { decks, queue } = await hub();
  expect(queue.reverseEnabled).toBe(true);
  expect(decks.reverse?.total).toBe(Number(decks.words?.total) - Number(decks.words?.newAvailable));
  expect(decks.reverse?.due).toBe(10); // half of the day's new cards
  const [card] = (await rows()).filter(({ data }) => data.direction === 'en_to_jp');
  if (!card) throw new Error('No reverse card');
  await push(reviewOf(card, 'easy'));
  expect(await switchTo(false)).toEqual({ enabled: false });
  expect(await reverse()).toEqual([]);
  expect((await cram({ scope: 'all', deck: 'all', limit: 500 })).map(keyOf)).not.toContain(card.id);
  await switchTo(true);
  expect((await reverse()).map(keyOf)).toContain(card.id);
  expect((await rows()).find(({ id }) => id === card.id)?.data.state).toBe('review');
});

test('a paused word rests in both directions, and comes back in both', async () => {
  const isThere = async ({ id }: Row) => {
    const { data } = (await rows()).find((row) => row.id === id) ?? expect.fail();
    return data.suspendedAt === null;
  };
  const reverseOf = async (wordId: unknown) =>
    (await rows()).find(({ id }) => id === `${wordId}:en_to_jp`);
  const words = (await rows()).filter(({ data }) => data.wordId && data.lastReviewAt);
  const [first = expect.fail(), second = expect.fail()] = words;
  await ask(`DELETE /api/collection/${first.data.wordId}`);
  await ask('/api/flashcard/reverse', { enabled: true });
  expect(await reverseOf(first.data.wordId)).toBeUndefined();
  const reverse = (await reverseOf(second.data.wordId)) ?? expect.fail();
  await ask(`DELETE /api/collection/${second.data.wordId}`);
  expect([await isThere(second), await isThere(reverse)]).toEqual([false, false]);
  for (const { data } of [first, second]) await ask('/api/collection', { wordId: data.wordId });
  expect([await isThere(second), await isThere(reverse)]).toEqual([true, true]);
  await hub();
  expect(await reverseOf(first.data.wordId)).toBeDefined();
});

test.each([
  [{ scope: 'all', deck: 'all', limit: 150 }, 150, manyKinds],
  [{ scope: 'all', deck: 'kana', limit: 50 }, 50, ['kana']],
  [{ scope: 'leeches', deck: 'all', limit: 50 }, 1, ['word']],
  [{ scope: 'level', deck: 'all', limit: 300, level: 'N5' }, 56 + 12, ['grammar', 'word']],
  [{ scope: 'level', deck: 'all', limit: 50, level: 'N1' }, 0, []],
])('cram with %j', async (choice, count, types) => {
  const cards = await cram(choice);
  expect([cards.length, typesOf(cards).sort()]).toEqual([count, types]);
});

test('who has collected nothing practises with the cards of today', async () => {
  learner(budi).settings = { pace: 'gentle' };
  become(budi);
  const drawn = (await cram({ scope: 'all', deck: 'all', limit: 50 })).map(keyOf);
  const today = (await cardsIn('/api/flashcard/queue?limit=5')).map(keyOf);
  expect(drawn.sort()).toEqual(today.sort());
});

test('practice beside the schedule takes the collection, not what only lies ready, and brings no XP', async () => {
  const known = new Map((await rows()).map((row) => [row.id, row]));
  const drawn = (await cram({ scope: 'all', deck: 'all', limit: 2000 })).flatMap(
    (card) => known.get(keyOf(card)) ?? [],
  );
  expect(drawn.length).toBeGreaterThan(100);
  expect(drawn.filter(({ data }) => data.state === 'new' && data.source === 'supply')).toEqual([]);
  const xp = async () => ((await ask('/api/user/home')).progress as Json).xp;
  const before = await xp();
  const [card] = drawn;
  if (!card) throw new Error('No card');
  const { payload, ...review } = reviewOf(card);
  await push({ ...review, payload: { ...payload, mode: 'cram' } });
  expect(await xp()).toBe(before);
  await push({ ...reviewOf(card), clientMutationId: 'due' });
  expect(await xp()).not.toBe(before);
});

test('nobody sees cards without signing in', async () => {
  become(null);
  const paths = ['queue', 'hub', 'browse'].map((name) => `/api/flashcard/${name}`);
  for (const path of [...paths, '/api/grammar/queue']) {
    expect((await send(path)).status).toBe(401);
  }
});
