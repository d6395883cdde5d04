import { spawn, spawnSync } from 'node:child_process';
import { createServer } from 'node:net';

import { installPackages } from './install.mjs';

const isDev = process.argv.includes('--dev');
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

const options = {
  stdio: 'inherit',
  env: {
    FLAVOR: 'dev',
    API_BASE_URL: `http://localhost:${apiPort}`,
    ...process.env,
    PORT: String(port),
    API_PORT: String(apiPort),
  },
};
const vite = ['node_modules/vite/bin/vite.js'];
const server = ['--import', 'tsx', 'server/main.ts'];

if (!isDev) {
  const built = spawnSync(process.execPath, [...vite, 'build', '--logLevel', 'warn'], options);
  if (built.status !== 0) process.exit(1);
}

// Each is one process, so that ending it ends all of it.
const address = ['--port', String(port), '--strictPort', '--logLevel', 'warn', '--bypass-lock'];
const children = [
  spawn(process.execPath, isDev ? ['--watch', ...server] : server, options),
  spawn(process.execPath, [...vite, isDev ? 'dev' : 'preview', ...address], options),
];
for (const child of children) child.on('exit', (code) => stop(code ?? 1));
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => stop(0));

function stop(code) {
  for (const child of children) child.kill();
  process.exit(code);
}

/** @param {number} candidate */
function isFree(candidate) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    probe.listen(candidate, () => probe.close(() => resolve(true)));
  });
}
