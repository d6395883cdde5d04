import { spawnSync } from 'node:child_process';

import { installChromium } from './chromium.mjs';
import { installPackages } from './install.mjs';

installPackages();
installChromium();

const steps = [
  ['types', 'tsc', '--noEmit'],
  ['lint', 'oxlint'],
  ['format', 'oxfmt', '--check'],
  ['unit and Chromium tests', 'vitest', 'run'],
  ['end-to-end tests', 'playwright', 'test'],
];

for (const [name, command, ...args] of steps) {
  console.log(`\n— ${name}`);
  const { status } = spawnSync('npx', ['--no-install', command, ...args], { stdio: 'inherit' });
  if (status !== 0) {
    console.error(`\n${name} failed.`);
    process.exit(1);
  }
}
