import { expect, test } from 'vitest';

import { accountDeleted } from '../../../src/core/models/account';
import { seed } from '../../shared/learners';
import type { Json } from '../../shared/reply';
import { budi, dewi, TestClient } from '../../shared/test-client';
import { careerOf } from '../../versus/career';
import { accept, answer, send as sendChallenge } from '../../versus/challenges';
import { tournamentsIn } from '../../versus/tournaments';

const client = new TestClient(dewi);
const { ask, become, send, speak } = client;

const settings = async () => (await ask('/api/settings/bootstrap')).settings as Json;
const cards = (since = '0') =>
  ask<{
    readonly changes: readonly unknown[];
    readonly tombstones: readonly unknown[];
    readonly cursor: string;
  }>(`/api/sync/pull?scopes=wordCards&since=${since}`);

test.each([
  [{ theme: 'dark', sfxVolume: 30, customPalette: null, searchable: false }, 200],
  [{ theme: 'light', level: 'N3' }, 200],
  [{ theme: 'dark', highContrast: 'maybe' }, 400],
  [{ onboardedAt: 'never' }, 400],
  [{ profileVisibility: 'FRIENDS' }, 400],
])('settings %j: %i', async (changes, status) => {
  const before = await settings();
  expect(await send('PATCH /api/user/settings', changes)).toMatchObject({ status });
  expect(await settings()).toEqual(status === 200 ? { ...before, ...changes } : before);
});

test('a choice that arrives once more does not undo a newer one', async () => {
  const choose = (theme: string) =>
    send('PATCH /api/user/settings', { theme, clientMutationId: `choice of ${theme}` });
  await choose('light');
  await choose('dark');
  await choose('light');
  expect(await settings()).toMatchObject({ theme: 'dark' });
});

test('a level that is told anew changes nothing else', async () => {
  await ask('POST /api/user/onboarding', { level: 'N5', goal: 'casual' });
  const before = await settings();
  await ask('POST /api/user/onboarding', { level: 'N2' });
  expect(await settings()).toEqual({ ...before, level: 'N2' });
});

test('a username is changed once in a while, and again only when the answer was lost', async () => {
  const change = async (username: string) =>
    (await send('PATCH /api/user/username', { username })).status;
  expect(await change('dewi_99')).toBe(200);
  expect([await change('Dewi_99'), await change('dewi_98')]).toEqual([200, 429]);
});

test('a learner takes all of it along, but no secrets', async () => {
  const data = await ask('/api/user/export');
  expect(data).toMatchObject({
    account: { email: dewi },
    study: { version: expect.any(Number) },
  });
  expect(JSON.stringify(data)).not.toMatch(/assword\w*":|[0-9a-f]{32}:[0-9a-f]{64}/);
});

test('what a learner takes along does not name who has shut them out', async () => {
  const { world, learner } = client;
  const people = [learner(dewi), learner(budi)] as const;
  const [her, him] = people.map(({ id }) => ({ receiverId: id, userId: id }));
  const players = people.map(({ id, displayName }) => ({ userId: id, displayName }));
  careerOf(world, people[0]).matches = [{ mode: 'QUIZ', players }];
  await ask('/api/friends/request', him);
  await become(budi).ask('/api/friends/request', her); // now she is told that they are friends
  const terms = { mode: 'SPEED_QUIZ', jlptLevel: 'N5', clientMutationId: 'challenge' };
  const { id } = await become(dewi).ask('/api/versus/challenge', terms);
  await become(budi).ask(`/api/versus/challenge/${String(id)}/accept`, {});
  const taken = async () => JSON.stringify(await become(dewi).ask('/api/user/export'));
  expect(await taken()).toContain('You and Budi are friends now');
  await become(budi).ask('/api/users/blocks', her);
  await become(dewi).ask('/api/users/blocks', him);
  expect(await taken()).toContain('Another player');
  expect(await taken()).not.toMatch(/Budi|isNameless/);
});

test('progress begins anew, the other devices are told, and new cards come', async () => {
  const { cursor } = await cards();
  await ask('DELETE /api/user/progress');
  const told = await cards(cursor);
  expect([told.changes.length, told.tombstones.length > 50]).toEqual([0, true]);
  const known = await settings();
  expect([known.onboardedAt, known.learningGoal, known.completedTours]).toEqual([
    undefined,
    undefined,
    {},
  ]);
  const profile = await ask('/api/user/profile/dewi');
  expect(profile.learning).toMatchObject({ xp: 0, longestStreak: 0, wordsCollected: 0 });
  await ask('/api/flashcard/hub');
  expect((await cards(told.cursor)).changes.length).toBeGreaterThan(0);
});

test('who begins anew keeps people, classes and rank', async () => {
  const learner = client.learner(dewi);
  careerOf(client.world, learner).mmr = 1380;
  const people = {
    friends: [{ userId: 'a' }],
    blocks: [{ userId: 'b' }],
    classes: [],
    teaching: {},
  };
  Object.assign(learner.parts, people);
  const { versus } = structuredClone(learner.parts);
  await ask('DELETE /api/user/progress');
  expect(learner.parts).toMatchObject({ ...people, versus });
  expect(learner.parts).not.toHaveProperty('progress');
});

test('who has played with somebody reads later that their account is gone', async () => {
  const { world, learner } = client;
  const learners = [learner(dewi), learner(budi)];
  const pair = learners.map(({ id, displayName: name }) => ({ id, name, isBot: false }));
  const players = pair.map(({ id, name }) => ({ userId: id, displayName: name, score: 3 }));
  careerOf(world, learner(budi)).matches = [{ mode: 'QUIZ', players }];
  const now = Date.now();
  const challenge = sendChallenge(world, { mode: 'speedQuiz', level: 'n5', now, from: pair[0]! });
  accept(world, challenge, pair[1]!);
  for (const { id } of pair) answer(world, challenge, { id, answers: [] });
  const [cup] = tournamentsIn(world, now);
  const outcome = { winnerId: learner(budi).id, scores: [1, 2] };
  cup!.rounds = [[{ players: pair, outcome, endsAt: now, isOver: true }]];

  const told = async () => JSON.stringify(await become(budi).ask('/api/notifications'));
  expect(await told()).toContain('Dewi has answered the challenge');
  await become(dewi).ask('DELETE /api/user/account');
  expect(await told()).not.toContain('Dewi');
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
      speak(locale);
      const text = JSON.stringify(await ask(path));
      expect(text, path).toContain(`"${name}"`);
      expect(text, path).toContain('"Budi"');
      expect(text, path).not.toContain('"Dewi"');
    }
  }
});

test('a deleted account is gone, with its token', async () => {
  expect((await send('DELETE /api/user/account')).status).toBe(200);
  expect(await send('/auth/me')).toMatchObject({ status: 401, code: accountDeleted });
  expect((await send('/auth/login', seed)).status).toBe(401);
});

test('an account that the server has lost is not called deleted', async () => {
  const { learners } = client.world.state;
  learners.splice(learners.indexOf(client.learner(dewi)), 1);
  expect(await send('/auth/me')).toMatchObject({ status: 401, code: 'UNAUTHORIZED' });
});
