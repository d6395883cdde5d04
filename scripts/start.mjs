import { spawn, spawnSync } from 'node:child_process';
import { createServer } from 'node:net';

import { installPackages } from './install.mjs';

const isDev = process.argv.includes('--dev');
const port = await freePort('PORT', 4173);
const apiPort = await freePort('API_PORT', 4000);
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
const quietly = ['--logLevel', 'warn', '--bypass-lock']; // the tests build at the same time
const server = ['--import', 'tsx', 'server/main.ts'];

if (!isDev) {
  const built = spawnSync(process.execPath, [...vite, 'build', ...quietly], options);
  if (built.status !== 0) process.exit(1);
}

// Each is one process, so that ending it ends all of it.
const address = ['--port', String(port), '--strictPort', ...quietly];
const children = [
  spawn(process.execPath, isDev ? ['--watch', ...server] : server, options),
  spawn(process.execPath, [...vite, isDev ? 'dev' : 'preview', ...address], options),
];
for (const child of children) child.on('exit', (code) => stop(code ?? 1));
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => stop(0));

// When npm is ended, it ends only the shell between itself and this process.
const parent = process.ppid;
if (process.env.npm_lifecycle_event) {
  setInterval(() => process.ppid !== parent && stop(0), 500);
}

function stop(code) {
  for (const child of children) child.kill();
  process.exit(code);
}

/**
 * @param {string} name of the setting
 * @param {number} usual
 */
async function freePort(name, usual) {
  const wanted = Number(process.env[name] || usual);
  const problem = await new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', ({ code }) =>
      resolve(code === 'EADDRINUSE' ? 'is taken' : 'cannot be used'),
    );
    try {
      probe.listen(wanted, () => probe.close(() => resolve(null)));
    } catch {
      resolve('is no port');
    }
  });
  if (problem === null) return wanted;
  console.error(
    `Port ${process.env[name] || usual} ${problem}. Set ${name} to another one: ${name}=${usual + 10} npm start`,
  );
  return process.exit(1);
}
