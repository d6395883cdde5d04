import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import type { Json } from '../../shared/reply';
import { budi, TestClient } from '../../shared/test-client';

const permata = 'permata.n4@velunkora.test';
const rina = 'rina@velunkora.test';

const { become, learner } = new TestClient();
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

const ask = <T = Json>(who: string | null, path: string, body?: object) =>
  become(who).send<T>(path, body);
const set = (email: string, changes: object) => ask(null, '/test/learner', { email, ...changes });
const request = (from: string, to: string) =>
  ask(from, '/api/friends/request', { receiverId: learner(to).id });
const listOf = async (who: string, path = '/api/friends') =>
  (await ask<{ id: number }[]>(who, path)).data;
const found = async (who: string, query: string) =>
  (await ask(who, `/api/friends/search?q=${encodeURIComponent(query)}`)).data;

test('two who ask each other are friends at once, until one removes the other', async () => {
  expect(await request(budi, permata)).toMatchObject({ data: { autoAccepted: false } });
  expect(await request(budi, permata)).toMatchObject({ status: 409, error: 'REQUEST_PENDING' });
  expect(await request(permata, budi)).toMatchObject({ data: { autoAccepted: true } });
  expect(await request(budi, permata)).toMatchObject({ status: 409, error: 'ALREADY_FRIENDS' });
  expect(await listOf(budi)).toMatchObject([{ username: 'permata.n4' }]);
  expect(await listOf(budi, '/api/notifications')).toMatchObject([
    { title: { en: 'You and Permata Sari are friends now' }, link: '/friends' },
  ]);
  expect(await listOf(permata, '/api/friends/requests')).toEqual([]);
  await ask(permata, `DELETE /api/friends/${learner(budi).id}`);
  expect(await listOf(budi)).toEqual([]);
});

test.each([
  ['accept', 'accept', 1],
  ['reject', 'accept', 0],
])('a request is answered once: %s, then %s', async (first, second, friends) => {
  await request(budi, permata);
  const [{ id } = { id: 0 }] = await listOf(permata, '/api/friends/requests');
  const answer = (who: string, how: string) => ask(who, `/api/friends/request/${id}/${how}`, {});
  expect(await answer(budi, 'accept')).toMatchObject({ status: 410 }); // only the other may
  expect(await answer(permata, first)).toMatchObject({ status: 200 });
  expect(await answer(permata, second)).toMatchObject({ status: 410 });
  expect(await listOf(permata)).toHaveLength(friends);
});

test('nobody is told of a request that was taken back, however often', async () => {
  for (let time = 0; time < 3; time++) {
    await request(budi, permata);
    const [{ id } = { id: 0 }] = await listOf(budi, '/api/friends/requests/sent');
    await ask(budi, `DELETE /api/friends/request/${id}`);
  }
  expect(await listOf(permata, '/api/notifications')).toEqual([]);
  await request(budi, permata);
  expect(await listOf(permata, '/api/notifications')).toHaveLength(1);
});

test.each([
  ['accepted', (id) => ask(permata, `/api/friends/request/${id}/accept`, {})],
  ['refused', (id) => ask(permata, `/api/friends/request/${id}/reject`, {})],
  ['answered by asking back', () => request(permata, budi)],
  ['blocked', () => ask(permata, '/api/users/blocks', { userId: learner(budi).id })],
  ['of an account that is gone', () => ask(budi, 'DELETE /api/user/account')],
] satisfies readonly [string, (id: number) => Promise<unknown>][])(
  'nobody is told any more of a request that was %s',
  async (_, end) => {
    await request(budi, permata);
    const told = () => listOf(permata, '/api/notifications?unread=true');
    expect(await told()).toMatchObject([{ title: { en: 'Budi wants to be your friend' } }]);
    const [{ id } = { id: 0 }] = await listOf(permata, '/api/friends/requests');
    await end(id);
    expect(await told()).toEqual([]);
  },
);

test('who shuts out one of two with the same name still hears of the other', async () => {
  Object.assign(learner(rina), { displayName: 'Budi' });
  for (const one of [budi, rina]) await request(one, permata);
  await ask(permata, '/api/users/blocks', { userId: learner(budi).id });
  expect(await listOf(permata, '/api/notifications')).toHaveLength(1);
});

test('after seven days nobody can accept, and an answer puts the request away', async () => {
  await request(budi, permata);
  const [{ id } = { id: 0 }] = await listOf(permata, '/api/friends/requests');
  vi.setSystemTime(Date.now() + 7 * 24 * 60 * 60_000);
  expect(await listOf(permata, '/api/friends/requests')).toHaveLength(1);
  expect(await ask(permata, `/api/friends/request/${id}/accept`, {})).toMatchObject({
    status: 410,
  });
  expect(await listOf(permata, '/api/friends/requests')).toEqual([]);
  expect(await listOf(permata)).toEqual([]);
  expect(await request(budi, permata)).toMatchObject({ status: 200 });
});

test('who has accepted in time is a friend, also when that arrives later', async () => {
  await request(budi, permata);
  const [{ id } = { id: 0 }] = await listOf(permata, '/api/friends/requests');
  const occurredAt = new Date().toISOString();
  vi.setSystemTime(Date.now() + 8 * 24 * 60 * 60_000);
  await ask(permata, `/api/friends/request/${id}/accept`, { occurredAt });
  expect(await listOf(permata)).toHaveLength(1);
});

test('a block ends the friendship, and neither can ask, find or look at the other', async () => {
  await request(budi, permata);
  await request(permata, budi);
  await ask(permata, '/api/users/blocks', { userId: learner(budi).id });
  for (const [one, other, name] of [
    [budi, permata, 'permata'],
    [permata, budi, 'budi'],
  ] as const) {
    expect(await listOf(one)).toEqual([]);
    expect(await request(one, other)).toMatchObject({ status: 403 });
    expect(await found(one, name)).toEqual([]);
  }
  expect(await ask(budi, '/api/user/profile/permata.n4')).toMatchObject({ status: 404 });
});

test.each([
  ['everyone', 200],
  ['friends_of_friends', 403],
  ['nobody', 403],
])('who lets %s ask', async (friendRequestPolicy, status) => {
  await set(permata, { settings: { friendRequestPolicy } });
  expect(await request(budi, permata)).toMatchObject({ status });
});

test('friends of friends may ask, until the friend between them is gone', async () => {
  await set(permata, { settings: { friendRequestPolicy: 'friends_of_friends' } });
  for (const other of [budi, permata]) {
    await request(other, rina);
    await request(rina, other);
  }
  expect(await request(budi, permata)).toMatchObject({ status: 200 });
  const [{ id } = { id: 0 }] = await listOf(budi, '/api/friends/requests/sent');
  await ask(budi, `DELETE /api/friends/request/${id}`);
  await ask(rina, 'DELETE /api/user/account');
  expect(await request(budi, permata)).toMatchObject({ status: 403 });
});

test('who is banned has a profile for their friends alone', async () => {
  await request(budi, permata);
  await request(permata, budi);
  await set(permata, { block: { kind: 'BANNED', expiresAt: null, reason: '' } });
  for (const [who, status] of [
    [budi, 200],
    [rina, 404],
    [null, 404],
  ] as const) {
    expect(await ask(who, '/api/user/profile/permata.n4')).toMatchObject({ status });
  }
});

test('a profile for friends opens to friends alone', async () => {
  await set(permata, { settings: { profileVisibility: 'friends' } });
  expect(await ask(budi, '/api/user/profile/permata.n4')).toMatchObject({ status: 404 });
  await request(budi, permata);
  await request(permata, budi);
  expect(await ask(budi, '/api/user/profile/permata.n4')).toMatchObject({
    data: { viewer: { isSelf: false, isFriend: true } },
  });
  expect(await ask(null, '/api/user/profile/permata.n4')).toMatchObject({ status: 404 });
});

test.each([
  ['perm', 1],
  ['@permata', 1],
  ['ＰＥＲＭＡＴＡ', 1],
  ['p', 0],
  ['@Permata Sari', 0],
  ["' OR 1=1 --", 0],
])('%s finds %i', async (query, count) => {
  expect(await found(budi, query)).toHaveLength(count);
  await set(permata, { settings: { searchable: false } });
  expect(await found(budi, query)).toEqual([]);
});
