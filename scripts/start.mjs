import { spawn, spawnSync } from 'node:child_process';
import { createServer } from 'node:net';

import { installPackages } from './install.mjs';

const dev = process.argv.includes('--dev');
const port = Number(process.env.PORT ?? 4173);
const apiPort = Number(process.env.API_PORT ?? 4000);

for (const [name, one] of [
  ['PORT', port],
  ['API_PORT', apiPort],
]) {
  if (await isFree(one)) continue;
  console.error(`Port ${one} is taken. Set ${name} to another one.`);
  process.exit(1);
}
installPackages();

const env = {
  FLAVOR: 'dev',
  API_BASE_URL: `http://localhost:${apiPort}`,
  ...process.env,
  PORT: String(port),
  API_PORT: String(apiPort),
};
const run = (command, ...args) =>
  spawn('npx', ['--no-install', command, ...args], { env, stdio: 'inherit' });

if (!dev) {
  const built = spawnSync('npx', ['--no-install', 'vite', 'build', '--logLevel', 'warn'], {
    env,
    stdio: 'inherit',
  });
  if (built.status !== 0) process.exit(1);
}

const children = [
  run('tsx', ...(dev ? ['watch'] : []), 'server/main.ts'),
  run(
    'vite',
    ...(dev ? ['dev'] : ['preview']),
    '--port',
    String(port),
    '--strictPort',
    '--logLevel',
    'warn',
  ),
];
for (const child of children) child.on('exit', (code) => stop(code ?? 1));
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => stop(0));

function stop(code) {
  for (const child of children) child.kill();
  process.exit(code);
}

function isFree(candidate) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    probe.listen(candidate, () => probe.close(() => resolve(true)));
  });
}
