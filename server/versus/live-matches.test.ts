import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { io, type Socket } from 'socket.io-client';
import { expect, onTestFinished, test } from 'vitest';

import { seed } from '../shared/learners';
import { issueToken } from '../shared/tokens';
import { Worlds } from '../worlds';
import { liveMatches } from './live-matches';

/** Two devices of one learner, and the events that each of them hears. */
async function twoDevices() {
  const worlds = new Worlds();
  const { world } = worlds.named('');
  const learner = world.learnerByEmail(seed.email);
  if (!learner) throw new Error('Nobody is there.');
  const http = createServer();
  const server = liveMatches(http, worlds);
  onTestFinished(() => server.close());
  await new Promise<void>((done) => http.listen(0, '127.0.0.1', done));
  const { port } = http.address() as AddressInfo;
  const token = issueToken(world, learner);
  return Promise.all([connect(port, token), connect(port, token)]);
}

async function connect(port: number, token: string) {
  const options = { transports: ['websocket'], forceNew: true, auth: { token } };
  const socket: Socket = io(`http://127.0.0.1:${port}`, options);
  onTestFinished(() => void socket.disconnect());
  const heard: string[] = [];
  socket.onAny((event: string) => heard.push(event));
  await new Promise<void>((done) => socket.on('connect', done));
  return { socket, heard };
}

test('what one device is refused stands on no other', async () => {
  const [phone, tablet] = await twoDevices();
  phone.socket.emit('versus:join', { inviteCode: 'NOBODY' });
  phone.socket.emit('versus:status:check');
  await expect.poll(() => tablet.heard).toContain('versus:status:result');
  expect(tablet.heard).toEqual(['versus:status:result']);
  await expect.poll(() => phone.heard).toEqual(['versus:error', 'versus:status:result']);
});
