import { expect, test } from 'vitest';

import type { Clock } from '../../../src/core/platform/clock';
import type { Json } from '../../shared/reply';
import { budi, dewi, TestClient } from '../../shared/test-client';
import { Arena } from '../../versus/arena';
import { tournamentsIn } from '../../versus/tournaments';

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

const client = new TestClient();
const { ask, become, send } = client;

test('a new learner is ten quick matches away from ranked ones', async () => {
  become(budi);
  expect(await ask('/api/versus/quota')).toMatchObject({
    ranked: { locked: true, completedQm: 0, requiredQm: 10 },
  });
  expect(await ask('/api/play/dashboard')).toMatchObject({
    authenticated: true,
    rankedUnlocked: false,
    topRating: null,
    globalTop: null,
  });
});

test('whoever is placed stands on the ladder, unless they hide', async () => {
  become(dewi);
  const set = (changes: object) => ask('/test/learner', { email: dewi, ...changes });
  await set({ parts: { versus: career } });
  expect(await ask('/api/play/dashboard')).toMatchObject({
    topRating: { overallMmr: 1230, currentTier: { id: 6 }, calibrationCompleted: true },
    dailyQuota: { xpEarned: 0 },
    globalTop: { displayName: 'Dewi', isMe: true },
  });
  const ladder = () => ask('/api/versus/leaderboard/mmr?scope=global');
  expect(await ladder()).toMatchObject({ entries: [{ rank: 1, tierId: 6 }] });
  await set({ settings: { leaderboardVisible: false } });
  expect(await ladder()).toMatchObject({ entries: [] });

  const history = '/api/versus/history?pageSize=10';
  const second = await send<Json[]>(`${history}&page=2`);
  expect(second).toMatchObject({ total: 12, data: [{ matchId: 'm10' }, { matchId: 'm11' }] });
  expect(await send(`${history}&mode=KANA_BLITZ`)).toMatchObject({ total: 3 });
});

test('learners who are as good as each other share a place', async () => {
  const ratings = { [dewi]: 1230, [budi]: 1230, 'rina@velunkora.test': 1100 };
  for (const [email, mmr] of Object.entries(ratings)) {
    await ask('/test/learner', { email, settings: {}, parts: { versus: { ...career, mmr } } });
  }
  const { entries } = await ask('/api/versus/leaderboard/mmr');
  expect(entries).toMatchObject([{ rank: 1 }, { rank: 1 }, { rank: 3 }]);
});

test('learners find their own tournament, however many others have begun since', async () => {
  become(dewi);
  const [own] = await ask<Json[]>('/api/versus/tournaments?status=registration');
  await ask(`/api/versus/tournament/${String(own?.id)}/register`, {});
  const pairing = { players: [null, null], outcome: null, endsAt: 0, isOver: false };
  for (let begun = 0; begun < 12; begun++) {
    tournamentsIn(client.world, Date.now())[0]!.rounds = [[pairing]];
  }
  const running = await ask<Json[]>('/api/versus/tournaments?status=active');
  expect(running.filter(({ isRegistered }) => isRegistered)).toMatchObject([{ id: own?.id }]);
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
  const player = { key: 'dewi', userId: 'dewi', displayName: 'Dewi', locale: 'id' } as const;
  arena.receive(player, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N5' });
  for (const { delay, run } of alarms) if (delay <= 5000) run();
  const [, room] = heard.find(([event]) => event === 'versus:joined') ?? [];
  expect(room).toMatchObject({ players: [{ isBot: true, ready: true }, { userId: 'dewi' }] });
});
