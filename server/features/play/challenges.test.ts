import { expect, onTestFinished, test, vi } from 'vitest';

import { teacher } from '../../shared/learners';
import type { Json } from '../../shared/reply';
import { budi, dewi, TestClient } from '../../shared/test-client';

const { become } = new TestClient();
const ask = <T = Json>(who: string, request: string, body?: object) =>
  become(who).ask<T>(request, body);

test('a challenge waits for the other, and nobody sees more than they may', async () => {
  const wanted = { mode: 'VOCAB_SHOWDOWN', jlptLevel: 'N5' };
  const sent = await ask(dewi, '/api/versus/challenge', wanted);
  const path = `/api/versus/challenge/${String(sent.id)}`;
  expect(await ask(budi, path)).toMatchObject({ status: 'pending', questions: [] });

  const answers = Array.from({ length: 10 }, () => 0);
  const own = await ask(dewi, `${path}/submit`, { answers });
  expect(own).toMatchObject({ status: 'pending', challengeeScore: null, questions: [] });
  const theirs = await ask<{ questions: Json[] }>(budi, `${path}/accept`, {});
  expect(theirs).toMatchObject({ status: 'accepted', challengerScore: null });
  expect(theirs.questions).toHaveLength(10);
  expect(await ask(dewi, path)).toMatchObject({ status: 'pending', questions: [] });

  const ended = await ask(budi, `${path}/submit`, { answers });
  expect(ended).toMatchObject({ status: 'completed', winnerId: null });
  expect(ended.challengeeScore).toBe(own.challengerScore);
  // Whoever knows the answers now cannot send them again.
  await ask(budi, `${path}/submit`, { answers: answers.map(() => 1) });
  expect(await ask(dewi, path)).toMatchObject({ challengeeScore: ended.challengeeScore });
});

test('whoever is next is told, with the way to the questions, and nobody waits for longer than a week', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const wanted = { mode: 'VOCAB_SHOWDOWN', jlptLevel: 'N5' };
  const news = async () => (await ask<readonly Json[]>(dewi, '/api/notifications'))[0];
  const { id } = await ask(dewi, '/api/versus/challenge', wanted);
  const path = `/api/versus/challenge/${String(id)}`;
  const link = `/play/challenge/${String(id)}`;
  await ask(budi, `${path}/accept`, {});
  expect(await news()).toMatchObject({ title: { en: 'Budi has taken up your challenge' }, link });
  await ask(budi, `${path}/submit`, { answers: [] });
  expect(await news()).toMatchObject({ title: { en: 'Budi has answered the challenge' }, link });
  const day = 24 * 60 * 60_000;
  vi.setSystemTime(Date.now() + 6 * day);
  expect(await ask(dewi, path)).toMatchObject({ status: 'accepted' });
  vi.setSystemTime(Date.now() + 2 * day);
  expect(await ask(dewi, path)).toMatchObject({ status: 'expired' });
  const answered = await ask(dewi, `${path}/submit`, { answers: [] }); // without a connection until now
  expect(answered).toMatchObject({ status: 'completed' });
  vi.setSystemTime(Date.now() + 30 * day);
  const old = { title: { en: 'Budi has answered the challenge' }, link: null }; // its page is gone
  expect(await news()).toMatchObject(old);
});

test('who is shut out while they answer a challenge can still send what they have answered', async () => {
  const { id } = await ask(dewi, '/api/versus/challenge', { mode: 'SPEED_QUIZ', jlptLevel: 'N5' });
  const path = `/api/versus/challenge/${String(id)}`;
  const { challengee } = await ask<{ challengee: Json }>(budi, `${path}/accept`, {});
  await ask(dewi, '/api/users/blocks', { userId: challengee.id });
  expect(await ask(budi, `${path}/submit`, { answers: [] })).toMatchObject({ challengeeScore: 0 });
  expect(JSON.stringify(await ask(dewi, '/api/versus/challenges'))).not.toContain('Budi');
});

test('nobody has more than five challenges waiting, and none is lost among those of others', async () => {
  const wanted = { mode: 'SPEED_QUIZ', jlptLevel: 'N5' };
  const { id } = await ask(dewi, '/api/versus/challenge', wanted);
  for (const other of [budi, teacher.email]) {
    const ids = [];
    for (let count = 0; count < 6; count++) {
      ids.push((await ask<Json | undefined>(other, '/api/versus/challenge', wanted))?.id);
    }
    expect(ids.filter(Boolean)).toHaveLength(5);
  }
  const listed = await ask<readonly Json[]>(dewi, '/api/versus/challenges?pageSize=10');
  expect(listed.map((one) => one.id)).toContain(id);
});

test('nobody waits for the answers of somebody who has left', async () => {
  const wanted = { mode: 'SPEED_QUIZ', jlptLevel: 'N5' };
  const { id } = await ask(dewi, '/api/versus/challenge', wanted);
  const path = `/api/versus/challenge/${String(id)}`;
  await ask(dewi, `${path}/submit`, { answers: [] });
  await ask(budi, `${path}/accept`, {});
  expect(await ask(dewi, path)).toMatchObject({ challengee: { displayName: 'Budi' } });
  await ask(budi, 'DELETE /api/user/account');
  expect(await ask(dewi, path)).toMatchObject({ status: 'pending', challengee: null });
  const all = await ask<readonly Json[]>(dewi, '/api/versus/challenges?pageSize=100');
  const running = all.filter(({ status }) => status !== 'completed');
  expect(JSON.stringify(running)).not.toContain('Deleted account');
});
