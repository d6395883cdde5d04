import { createServer as createHttpServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { io } from 'socket.io-client';
import { beforeAll, expect, onTestFinished, test } from 'vitest';

import { createServer } from '../app';
import { seed, teacher } from '../shared/learners';
import { inboxOf } from '../shared/notices';
import type { Json } from '../shared/reply';
import { budi } from '../shared/test-client';
import { issueToken } from '../shared/tokens';
import { Worlds } from '../worlds';
import { prepareHarderWords } from './harder-words';
import { liveMatches } from './live-matches';
import { callToRoom } from './room-calls';
import type { Player } from './seat';

const dewi = seed.email;
const rina = teacher.email;

beforeAll(prepareHarderWords); // else the first to connect waits for them, on a busy machine for long

/** A server to which learners connect, and which they ask for other things meanwhile. */
async function openServer() {
  const worlds = new Worlds();
  const { world } = worlds.named('');
  const routes = createServer(worlds);
  const http = createHttpServer();
  const server = liveMatches(http, worlds);
  onTestFinished(() => server.close());
  await new Promise<void>((done) => http.listen(0, '127.0.0.1', done));
  const { port } = http.address() as AddressInfo;
  const tokenOf = (email: string) => {
    const learner = world.learnerByEmail(email);
    if (!learner) throw new Error('Nobody is there.');
    return issueToken(world, learner);
  };
  return {
    idOf: (email: string) => world.learnerByEmail(email)?.id,
    connect: (email: string) => connect(port, tokenOf(email)),
    ask: async (email: string, request: string, body?: object): Promise<Json> => {
      const [path = '', method = body ? 'POST' : 'GET'] = request.split(' ').reverse();
      const headers = { authorization: `Bearer ${tokenOf(email)}` };
      const sent = { method, headers, ...(body && { body: JSON.stringify(body) }) };
      return ((await (await routes.request(path, sent)).json()) as { data: Json }).data;
    },
  };
}

async function connect(port: number, token: string) {
  const options = { transports: ['websocket'], forceNew: true, auth: { token } };
  const socket = io(`http://127.0.0.1:${port}`, options);
  onTestFinished(() => void socket.disconnect());
  const heard: string[] = [];
  const last: { [event: string]: Json } = {};
  socket.onAny((event: string, payload: Json) => {
    heard.push(event);
    last[event] = payload;
  });
  await new Promise<void>((done) => socket.on('connect', done));
  return { socket, heard, last };
}

type Device = Awaited<ReturnType<typeof connect>>;

/** The first invites the others. Gives the id of the match. */
async function meet(host: Device, ...guests: readonly Device[]): Promise<unknown> {
  host.socket.emit('versus:create', {
    mode: 'PARTICLE_WAR',
    matchType: 'custom',
    jlptLevel: 'N5',
  });
  await expect.poll(() => host.heard).toContain('versus:joined');
  const { inviteCode, matchId } = host.last['versus:created'] ?? {};
  for (const guest of guests) {
    guest.socket.emit('versus:join', { inviteCode });
    await expect.poll(() => guest.heard).toContain('versus:joined');
  }
  return matchId;
}

async function begin(...players: readonly Device[]): Promise<void> {
  for (const { socket } of players) socket.emit('versus:ready');
  for (const { heard } of players) await expect.poll(() => heard).toContain('versus:countdown');
}

test('what one device is refused stands on no other', async () => {
  const { connect: open } = await openServer();
  const [phone, tablet] = await Promise.all([open(dewi), open(dewi)]);
  phone.socket.emit('versus:join', { inviteCode: 'NOBODY' });
  phone.socket.emit('versus:status:check');
  await expect.poll(() => tablet.heard).toContain('versus:status:result');
  expect(tablet.heard).toEqual(['versus:status:result']);
  await expect.poll(() => phone.heard).toEqual(['versus:error', 'versus:status:result']);
});

test.each<[string, string, string, object?]>([
  ['was deleted', 'Deleted account', 'DELETE /api/user/account'],
  ['was banned', 'Budi', '/test/learner', { email: budi, block: { kind: 'BANNED' } }],
])(
  'whose account %s is out of the match at once, and the other wins',
  async (_, name, request, body) => {
    const { connect: open, ask, idOf } = await openServer();
    const [hers, his] = await Promise.all([open(dewi), open(budi)]);
    await meet(hers, his);
    await begin(hers, his);
    await ask(budi, request, body); // on another device; this one only looks on
    await expect.poll(() => his.socket.connected).toBe(false);
    await expect.poll(() => hers.last['versus:end']).toBeDefined();
    expect(hers.last['versus:end']).toMatchObject({ match: { winnerId: idOf(dewi) } });
    expect(await ask(dewi, '/api/versus/history')).toMatchObject([
      { players: [{ displayName: 'Dewi' }, { displayName: name, hasLeft: true }] },
    ]);
  },
);

test('a new password ends what was open with the old one, and takes the seat again', async () => {
  const { connect: open, ask } = await openServer();
  const [hers, his] = await Promise.all([open(dewi), open(budi)]);
  const matchId = await meet(hers, his);
  await begin(hers, his);
  const { resetUrl } = await ask(budi, '/auth/forgot-password', { email: budi });
  const token = new URL(String(resetUrl)).searchParams.get('token');
  await ask(budi, '/auth/reset-password', { token, password: 'a new password' });
  await expect.poll(() => his.socket.connected).toBe(false);
  const again = await open(budi);
  again.socket.emit('versus:sync', { matchId });
  await expect.poll(() => again.heard).toContain('versus:rejoined');
  await expect.poll(() => hers.heard).toContain('versus:opponent:disconnected');
  expect(hers.heard).not.toContain('versus:end');
});

test('friends of a host who have shut each other out play without a name', async () => {
  const { connect: open, ask, idOf } = await openServer();
  await ask(dewi, '/api/users/blocks', { userId: idOf(budi) });
  const [host, hers, his] = await Promise.all([open(rina), open(dewi), open(budi)]);
  await meet(host, hers, his);
  const named = (displayName: string) => ({ player: { displayName } });
  await expect.poll(() => host.last['versus:player:joined']).toMatchObject(named('Budi'));
  await expect.poll(() => hers.last['versus:player:joined']).toMatchObject(named('Another player'));
  expect(his.last['versus:joined']).toMatchObject({
    players: [{ displayName: 'Rina' }, { displayName: 'Another player' }, { displayName: 'Budi' }],
  });
  for (const { socket } of [hers, host]) socket.disconnect();
  const title = { en: 'Another player is here to play' };
  await expect.poll(() => ask(dewi, '/api/notifications')).toMatchObject({ 0: { title } });
});

test('nobody is called to a room that has ended with the server', async () => {
  const worlds = new Worlds();
  const { world } = worlds.named('');
  const [host, guest] = [dewi, budi].map((email): Player => {
    const { id, displayName } = world.learnerByEmail(email)!;
    return { key: id, userId: id, displayName, locale: 'en' };
  });
  callToRoom(world, { matchId: 'earlier', player: host!, guest: guest! });
  const calls = () =>
    inboxOf(world, world.learnerByEmail(dewi)!).filter(({ link }) => link?.endsWith('earlier'));
  expect(calls()).toHaveLength(1);
  const server = liveMatches(createHttpServer(), worlds);
  onTestFinished(() => server.close());
  expect(calls()).toEqual([]);
});
