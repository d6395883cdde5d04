import { expect, test } from 'vitest';

import type { Json } from '../../shared/reply';
import { budi, TestClient } from '../../shared/test-client';

const { ask, send } = new TestClient(budi);

test('a grammar point is picked by the learner; one that is taken out leaves the reviews, and comes back first', async () => {
  const browse = () => send<readonly Json[]>('/api/grammar/browse?level=N5&page=1');
  const summary = () => ask('/api/grammar/summary');
  const { data: rows, total } = await browse();
  expect([rows.length, total]).toEqual([50, expect.any(Number)]);
  const picked = Number((await summary()).total);
  const at = rows.findIndex(({ collected }) => collected === false);
  const { id } = (rows[at] ?? {}).point as Json;
  await ask('/api/grammar/collect', { grammarPointId: id });
  const all = picked + 1;
  expect(await summary()).toMatchObject({ total: all });
  await ask('/api/grammar/remove', { grammarPointId: id });
  expect((await browse()).data[at]).toMatchObject({ collected: false, stage: null });
  expect(await summary()).toMatchObject({ total: all - 1, newRemaining: 0 });
  await ask('/api/grammar/collect', { grammarPointId: id });
  expect((await browse()).data[at]).toMatchObject({ collected: true, stage: 'new' });
  expect(await summary()).toMatchObject({ total: all });
  const data = await ask('/api/grammar/queue?limit=1');
  expect((data.cards as readonly Json[])[0]).toMatchObject({ grammarPointId: id });
  const unknown = await send('/api/grammar/collect', { grammarPointId: 1 });
  expect(unknown.status).toBe(404);
});

test('who began further on may still add what they are taken to know', async () => {
  await ask('/api/user/onboarding', { level: 'N4' });
  const first = async () => {
    const [row = {}] = await ask<readonly Json[]>('/api/grammar/browse?level=N5&page=1');
    return row;
  };
  const { collected, point } = await first();
  expect(collected).toBe(false);
  await ask('/api/grammar/collect', { grammarPointId: (point as Json).id });
  expect(await first()).toMatchObject({ collected: true, stage: 'new' });
});
