import { expect, test } from 'vitest';

import { createServer } from '../../app';
import { seed, teacher } from '../../shared/learners';
import type { Json } from '../../shared/reply';

const server = createServer();
async function ask<T = Json>(path: string, token = '', body?: object): Promise<T> {
  const sent = body ? { method: 'POST', body: JSON.stringify(body) } : {};
  const headers = { authorization: `Bearer ${token}` };
  const reply = await server.request(path, { headers, ...sent });
  return ((await reply.json()) as { data: T }).data;
}
const signIn = async (email: string) =>
  (await ask<{ token: string }>('/auth/login', '', { ...seed, email })).token;

test('a challenge waits for the other, and nobody sees more than they may', async () => {
  const [dewi, budi] = [await signIn(seed.email), await signIn('budi@velunkora.test')];
  const wanted = { mode: 'VOCAB_SHOWDOWN', jlptLevel: 'N5' };
  const sent = await ask('/api/versus/challenge', dewi, wanted);
  const path = `/api/versus/challenge/${String(sent.id)}`;
  expect(await ask(path, budi)).toMatchObject({ status: 'pending', questions: [] });

  const answers = Array.from({ length: 10 }, () => 0);
  const own = await ask(`${path}/submit`, dewi, { answers });
  expect(own).toMatchObject({ status: 'pending', challengeeScore: null, questions: [] });
  const theirs = await ask<{ questions: Json[] }>(`${path}/accept`, budi, {});
  expect(theirs).toMatchObject({ status: 'accepted', challengerScore: null });
  expect(theirs.questions).toHaveLength(10);
  expect(await ask(path, dewi)).toMatchObject({ status: 'pending', questions: [] });

  const ended = await ask(`${path}/submit`, budi, { answers });
  expect(ended).toMatchObject({ status: 'completed', winnerId: null });
  expect(ended.challengeeScore).toBe(own.challengerScore);
  // Whoever knows the answers now cannot send them again.
  await ask(`${path}/submit`, budi, { answers: answers.map(() => 1) });
  expect(await ask(path, dewi)).toMatchObject({ challengeeScore: ended.challengeeScore });
});

test('nobody has more than five challenges waiting, and none is lost among those of others', async () => {
  const wanted = { mode: 'SPEED_QUIZ', jlptLevel: 'N5' };
  const dewi = await signIn(seed.email);
  const { id } = await ask('/api/versus/challenge', dewi, wanted);
  for (const email of ['budi@velunkora.test', teacher.email]) {
    const ids = [];
    const other = await signIn(email);
    for (let count = 0; count < 6; count++) {
      ids.push((await ask<Json | undefined>('/api/versus/challenge', other, wanted))?.id);
    }
    expect(ids.filter(Boolean)).toHaveLength(5);
  }
  const listed = await ask<readonly Json[]>('/api/versus/challenges?pageSize=10', dewi);
  expect(listed.map((one) => one.id)).toContain(id);
});

test('nobody waits for the answers of somebody who has left', async () => {
  const [dewi, budi] = [await signIn(seed.email), await signIn('budi@velunkora.test')];
  const wanted = { mode: 'SPEED_QUIZ', jlptLevel: 'N5' };
  const { id } = await ask('/api/versus/challenge', dewi, wanted);
  const path = `/api/versus/challenge/${String(id)}`;
  await ask(`${path}/submit`, dewi, { answers: [] });
  await ask(`${path}/accept`, budi, {});
  expect(await ask(path, dewi)).toMatchObject({ challengee: { displayName: 'Budi' } });
  const headers = { authorization: `Bearer ${budi}` };
  await server.request('/api/user/account', { method: 'DELETE', headers });
  expect(await ask(path, dewi)).toMatchObject({ status: 'pending', challengee: null });
  const all = await ask<readonly Json[]>('/api/versus/challenges?pageSize=100', dewi);
  const running = all.filter(({ status }) => status !== 'completed');
  expect(JSON.stringify(running)).not.toContain('Deleted account');
});
