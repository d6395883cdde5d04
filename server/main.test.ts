import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { createServer, connect, type AddressInfo } from 'node:net';
import { networkInterfaces, tmpdir } from 'node:os';
import { join } from 'node:path';

import { expect, onTestFinished, test } from 'vitest';

import { seed } from './shared/learners';
import type { World } from './shared/world';

test('answers nobody outside of this machine', async () => {
  const { port } = await start('');
  const outside = Object.values(networkInterfaces())
    .flatMap((addresses) => addresses ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);
  // A machine without a network has this address as well, on most systems.
  const addresses = ['127.0.0.1', '127.0.0.2', ...outside];
  const answering = await Promise.all(addresses.map((address) => answers(address, port)));
  expect(addresses.filter((_, index) => answering[index])).toEqual(['127.0.0.1']);
});

test('what was just changed is there after a stop', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'world-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = join(folder, 'world.json');
  const { port, server } = await start(file);
  const link = { method: 'POST', body: JSON.stringify({ email: seed.email }) };
  expect((await fetch(`http://127.0.0.1:${port}/auth/forgot-password`, link)).ok).toBe(true);
  server.kill();
  await once(server, 'exit');
  const { mails } = JSON.parse(readFileSync(file, 'utf8')) as World['state'];
  expect(mails.map(({ to }) => to)).toContain(seed.email);
});

async function start(file: string) {
  const port = await freePort();
  const env = { ...process.env, API_PORT: String(port), DATA_FILE: file };
  const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], { env });
  onTestFinished(() => void server.kill());
  await once(server.stdout, 'data'); // it says where it is
  return { port, server };
}

async function freePort(): Promise<number> {
  const probe = createServer().listen(0);
  await once(probe, 'listening');
  const { port } = probe.address() as AddressInfo;
  probe.close();
  await once(probe, 'close');
  return port;
}

function answers(host: string, port: number): Promise<boolean> {
  const socket = connect({ host, port, timeout: 5000 });
  return new Promise<boolean>((resolve) => {
    socket.on('connect', () => resolve(true));
    socket.on('error', () => resolve(false));
    socket.on('timeout', () => resolve(false));
  }).finally(() => socket.destroy());
}
