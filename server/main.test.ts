import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer, connect, type AddressInfo } from 'node:net';
import { networkInterfaces } from 'node:os';

import { expect, onTestFinished, test } from 'vitest';

test('answers nobody outside of this machine', async () => {
  const port = await freePort();
  const env = { ...process.env, API_PORT: String(port), DATA_FILE: '' };
  const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], { env });
  onTestFinished(() => void server.kill());
  await once(server.stdout, 'data'); // it says where it is
  const outside = Object.values(networkInterfaces())
    .flatMap((addresses) => addresses ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);
  // A machine without a network has this address as well, on most systems.
  const addresses = ['127.0.0.1', '127.0.0.2', ...outside];
  const answering = await Promise.all(addresses.map((address) => answers(address, port)));
  expect(addresses.filter((_, index) => answering[index])).toEqual(['127.0.0.1']);
});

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
