import { expect, test } from 'vitest';

import { createServer } from '../../app';
import { seed } from '../../shared/learners';
import type { Json } from '../../shared/reply';

test('a grammar point is picked by the learner; one that is taken out leaves the reviews, and comes back first', async () => {
  const server = createServer();
  let headers = {};
  async function ask<T = Json>(method: string, path: string, body?: object) {
    const sent = { method, headers, ...(body && { body: JSON.stringify(body) }) };
    const reply = await server.request(path, sent);
    const { data, total } = (await reply.json()) as { data: T; total?: number };
    return { status: reply.status, data, total };
  }
  const email = 'budi@velunkora.test';
  const { data: session } = await ask('POST', '/auth/login', { ...seed, email });
  headers = { authorization: `Bearer ${String(session.token)}` };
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
