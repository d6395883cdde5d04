import { expect, test } from 'vitest';

import type { Clock } from '../../../src/core/platform/clock';
import { createServer } from '../../app';
import { seed } from '../../shared/learners';
import type { Json } from '../../shared/reply';
import { Arena } from '../../versus/arena';

const career = {
  mmr: 1230,
  rankedPlayed: 7,
  quickPlayed: 12,
  matches: Array.from({ length: 12 }, (_, index) => ({
    matchId: `m${index}`,
    mode: index % 4 === 0 ? 'KANA_BLITZ' : 'SPEED_QUIZ',
  })),
  favourites: [],
  xpToday: { date: '2020-01-01', xp: 90 },
};

const server = createServer();
async function ask<T = Json>(path: string, body?: object, token = ''): Promise<T> {
  const sent = body ? { method: 'POST', body: JSON.stringify(body) } : {};
  const headers = { authorization: `Bearer ${token}` };
  return (await server.request(path, { headers, ...sent })).json() as Promise<T>;
}
const signIn = async (email: string) =>
  (await ask<{ data: { token: string } }>('/auth/login', { ...seed, email })).data.token;

test('a new learner is ten quick matches away from ranked ones', async () => {
  const budi = await signIn('budi@velunkora.test');
  expect(await ask('/api/versus/quota', undefined, budi)).toMatchObject({
    data: { ranked: { locked: true, completedQm: 0, requiredQm: 10 } },
  });
  expect(await ask('/api/play/dashboard', undefined, budi)).toMatchObject({
    data: { authenticated: true, rankedUnlocked: false, topRating: null, globalTop: null },
  });
});

test('whoever is placed stands on the ladder, unless they hide', async () => {
  const dewi = await signIn(seed.email);
  const set = (changes: object) => ask('/test/learner', { email: seed.email, ...changes });
  await set({ parts: { versus: career } });
  expect(await ask('/api/play/dashboard', undefined, dewi)).toMatchObject({
    data: {
      topRating: { overallMmr: 1230, currentTier: { id: 6 }, calibrationCompleted: true },
      dailyQuota: { xpEarned: 0 },
      globalTop: { displayName: 'Dewi', isMe: true },
    },
  });
  const ladder = () => ask('/api/versus/leaderboard/mmr?scope=global', undefined, dewi);
  expect(await ladder()).toMatchObject({ data: { entries: [{ rank: 1, tierId: 6 }] } });
  await set({ settings: { leaderboardVisible: false } });
  expect(await ladder()).toMatchObject({ data: { entries: [] } });

  const history = '/api/versus/history?pageSize=10';
  const second = await ask<{ data: Json[] }>(`${history}&page=2`, undefined, dewi);
  expect(second).toMatchObject({ total: 12, data: [{ matchId: 'm10' }, { matchId: 'm11' }] });
  expect(await ask(`${history}&mode=KANA_BLITZ`, undefined, dewi)).toMatchObject({ total: 3 });
});

test('learners who are as good as each other share a place', async () => {
  const ratings = { [seed.email]: 1230, 'budi@velunkora.test': 1230, 'rina@velunkora.test': 1100 };
  for (const [email, mmr] of Object.entries(ratings)) {
    await ask('/test/learner', { email, settings: {}, parts: { versus: { ...career, mmr } } });
  }
  const { data } = await ask<{ data: Json }>('/api/versus/leaderboard/mmr');
  expect(data.entries).toMatchObject([{ rank: 1 }, { rank: 1 }, { rank: 3 }]);
});

test('whoever is alone in the line for a quick match meets a bot within five seconds', () => {
  let alarms: { readonly delay: number; readonly run: () => void }[] = [];
  const clock: Clock = {
    now: () => 0,
    after(delay, run) {
      const alarm = { delay, run };
      alarms.push(alarm);
      return () => void (alarms = alarms.filter((one) => one !== alarm));
    },
  };
  const heard: [event: string, payload: Json][] = [];
  const arena = new Arena({ clock, tell: (_, event, payload) => heard.push([event, payload]) });
  const dewi = { key: 'dewi', userId: 'dewi', displayName: 'Dewi', locale: 'id' } as const;
  arena.receive(dewi, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N5' });
  for (const { delay, run } of alarms) if (delay <= 5000) run();
  const [, room] = heard.find(([event]) => event === 'versus:joined') ?? [];
  expect(room).toMatchObject({ players: [{ isBot: true, ready: true }, { userId: 'dewi' }] });
});
