import { beforeEach, expect, test } from 'vitest';

import { createServer } from '../../app';
import { seed } from '../../shared/learners';
import { textOf, type Json } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { World } from '../../shared/world';
import { careerOf } from '../../versus/career';
import { accept, answer, send } from '../../versus/challenges';
import { tournamentsIn } from '../../versus/tournaments';
import { Worlds } from '../../worlds';

let server: Routes;
let world: World;
let token: string;

async function ask(method: string, path: string, body?: object) {
  const reply = await server.request(path, {
    method,
    headers: { authorization: `Bearer ${token}` },
    ...(body && { body: JSON.stringify(body) }),
  });
  const { data } = (await reply.json()) as { data: Json };
  return { status: reply.status, data };
}

const signIn = async (email = seed.email) =>
  textOf((await ask('POST', '/auth/login', { ...seed, email })).data?.token) || 'no such learner';
const settings = async () => (await ask('GET', '/api/settings/bootstrap')).data.settings as Json;
const cards = async (since = '0') =>
  (await ask('GET', `/api/sync/pull?scopes=wordCards&since=${since}`)).data as {
    readonly changes: readonly unknown[];
    readonly tombstones: readonly unknown[];
    readonly cursor: string;
  };

beforeEach(async () => {
  const worlds = new Worlds();
  ({ world } = worlds.named(''));
  server = createServer(worlds);
  token = '';
  token = await signIn();
});

test.each([
  [{ theme: 'dark', sfxVolume: 30, customPalette: null, searchable: false }, 200],
  [{ theme: 'dark', highContrast: 'maybe' }, 400],
  [{ onboardedAt: 'never' }, 400],
  [{ profileVisibility: 'FRIENDS' }, 400],
])('settings %j: %i', async (changes, status) => {
  const before = await settings();
  expect(await ask('PATCH', '/api/user/settings', changes)).toMatchObject({ status });
  expect(await settings()).toEqual(status === 200 ? { ...before, ...changes } : before);
});

test('a choice that arrives once more does not undo a newer one', async () => {
  const choose = (theme: string) =>
    ask('PATCH', '/api/user/settings', { theme, clientMutationId: `choice of ${theme}` });
  await choose('light');
  await choose('dark');
  await choose('light');
  expect(await settings()).toMatchObject({ theme: 'dark' });
});

test('a username is changed once in a while, and again only when the answer was lost', async () => {
  const change = async (username: string) =>
    (await ask('PATCH', '/api/user/username', { username })).status;
  expect(await change('dewi_99')).toBe(200);
  expect([await change('dewi_99'), await change('dewi_98')]).toEqual([200, 429]);
});

test('a learner takes all of it along, but no secrets', async () => {
  const { data } = await ask('GET', '/api/user/export');
  expect(data).toMatchObject({
    account: { email: seed.email },
    study: { version: expect.any(Number) },
  });
  expect(JSON.stringify(data)).not.toMatch(/assword\w*":|[0-9a-f]{32}:[0-9a-f]{64}/);
});

test('progress begins anew, the other devices are told, and new cards come', async () => {
  const { cursor } = await cards();
  await ask('DELETE', '/api/user/progress');
  const told = await cards(cursor);
  expect([told.changes.length, told.tombstones.length > 50]).toEqual([0, true]);
  const known = await settings();
  expect([known.onboardedAt, known.learningGoal, known.completedTours]).toEqual([
    undefined,
    undefined,
    {},
  ]);
  const { data: profile } = await ask('GET', '/api/user/profile/dewi');
  expect(profile.learning).toMatchObject({ xp: 0, longestStreak: 0, wordsCollected: 0 });
  await ask('GET', '/api/flashcard/hub');
  expect((await cards(told.cursor)).changes.length).toBeGreaterThan(0);
});

test('who begins anew keeps people, classes and rank', async () => {
  const learner = world.learnerByEmail(seed.email);
  if (!learner) throw new Error('no learner');
  careerOf(world, learner).mmr = 1380;
  const people = {
    friends: [{ userId: 'a' }],
    blocks: [{ userId: 'b' }],
    classes: [],
    teaching: {},
  };
  Object.assign(learner.parts, people);
  const { versus } = structuredClone(learner.parts);
  await ask('DELETE', '/api/user/progress');
  expect(learner.parts).toMatchObject({ ...people, versus });
  expect(learner.parts).not.toHaveProperty('progress');
});

test('who has played with somebody reads later that their account is gone', async () => {
  const [dewi, budi] = [seed.email, 'budi@velunkora.test'].map(world.learnerByEmail);
  if (!dewi || !budi) throw new Error('no learners');
  const pair = [dewi, budi].map(({ id, displayName: name }) => ({ id, name, isBot: false }));
  const players = pair.map(({ id, name }) => ({ userId: id, displayName: name, score: 3 }));
  careerOf(world, budi).matches = [{ mode: 'QUIZ', players }];
  const now = Date.now();
  const challenge = send(world, { mode: 'speedQuiz', level: 'n5', now, from: pair[0]! });
  accept(world, challenge, pair[1]!);
  for (const { id } of pair) answer(world, challenge, { id, answers: [] });
  const [cup] = tournamentsIn(world, now);
  const outcome = { winnerId: budi.id, scores: [1, 2] };
  cup!.rounds = [[{ players: pair, outcome, endsAt: now, isOver: true }]];

  await ask('DELETE', '/api/user/account');
  token = await signIn(budi.email);
  for (const path of [
    '/api/play/dashboard',
    '/api/versus/history',
    `/api/versus/challenge/${challenge.id}`,
    `/api/versus/tournament/${cup!.id}`,
  ]) {
    for (const [locale, name] of [
      ['en', 'Deleted account'],
      ['id', 'Akun terhapus'],
    ] as const) {
      const headers = { authorization: `Bearer ${token}`, 'x-ui-locale': locale };
      const text = await (await server.request(path, { headers })).text();
      expect(text, path).toContain(`"${name}"`);
      expect(text, path).toContain('"Budi"');
      expect(text, path).not.toContain('"Dewi"');
    }
  }
});

test('a deleted account is gone, with its token', async () => {
  expect((await ask('DELETE', '/api/user/account')).status).toBe(200);
  expect((await ask('GET', '/auth/me')).status).toBe(401);
  expect(await signIn()).toBe('no such learner');
});
