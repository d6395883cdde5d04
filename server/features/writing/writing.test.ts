import { beforeAll, expect, test, vi } from 'vitest';

import type { Json } from '../../shared/reply';
import { dewi, TestClient } from '../../shared/test-client';

beforeAll(() => vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-01T08:00Z') }));
const { ask } = new TestClient(dewi);

const write = (character: string, mistakes: number, clientMutationId: string) =>
  ask('/api/draw/attempt', { character, mistakes, clientMutationId });

test('a character climbs the ladder, comes back later each time, and is mastered after ten passes', async () => {
  const verdicts: Json[] = [];
  for (let pass = 1; pass <= 10; pass++) verdicts.push(await write('木', 3, `pass ${pass}`));
  expect(verdicts.map(({ level }) => level)).toEqual([1, 2, 2, 3, 3, 4, 4, 5, 5, 5]);
  expect(verdicts.findIndex(({ masteryAchieved }) => masteryAchieved)).toBe(9);
  expect(verdicts.at(-1)).toMatchObject({ passed: true, dueAt: '2026-05-31T08:00:00.000Z' });
  expect(await write('木', 0, 'pass 11')).toMatchObject({ masteryAchieved: false });
});

test('an attempt counts once, and too many mistakes bring the character back tomorrow', async () => {
  const failed = await write('休', 4, 'one');
  expect(failed).toMatchObject({ passed: false, xpEarned: 0, passCount: 0 });
  expect(await write('休', 0, 'one')).toEqual(failed);
  expect(await ask('/api/draw/queue')).toMatchObject({
    due: [],
    suggestedNew: expect.arrayContaining([{ character: 'あ' }]) as unknown,
    counts: { due: 0, mastered: 0, inProgress: 1 },
  });
  vi.setSystemTime(new Date('2026-05-02T09:00Z'));
  expect(await ask('/api/draw/queue')).toMatchObject({ due: [{ character: '休' }] });
  const { items } = await ask('/api/draw/session', { characters: ['休', '休', 'x', 'あ'] });
  expect(items).toMatchObject([
    { character: '休', script: 'kanji', dueState: 'due', effectiveLevel: 1 },
    { character: 'あ', script: 'kana', dueState: 'new' },
  ]);
});

test('the catalogue has every kana and each school kanji once', async () => {
  const all = async (query: string) =>
    (await ask<{ entries: readonly Json[] }>(`/api/draw/catalog?${query}`)).entries;
  expect(await all('script=hiragana')).toHaveLength(71);
  expect((await all('script=katakana'))[0]).toMatchObject({ char: 'ア', romaji: 'a' });
  const kanji = await all('script=kanji');
  expect(new Set(kanji.map(({ char }) => char)).size).toBe(2136);
  const easy = await all('script=kanji&level=N5');
  expect(new Set(easy.map(({ jlptLevel }) => jlptLevel))).toEqual(new Set(['N5']));
});
