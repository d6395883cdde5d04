import { spawnSync } from 'node:child_process';

import { installChromium, installOldestChromium } from './chromium.mjs';
import { installPackages } from './install.mjs';

installPackages();
installChromium();
installOldestChromium();

const steps = [
  ['types', 'tsc', '--noEmit'],
  ['lint', 'oxlint'],
  ['format', 'oxfmt', '--check'],
  ['unit and Chromium tests', 'vitest', 'run'],
  ['end-to-end tests', 'playwright', 'test'],
];

const failed = steps.filter(([name, command, ...args]) => {
  console.log(`\n— ${name}`);
  const options = { stdio: 'inherit', shell: process.platform === 'win32' };
  return spawnSync('npx', ['--no-install', command, ...args], options).status !== 0;
});

if (failed.length > 0) {
  console.error(`\nFailed: ${failed.map(([name]) => name).join(', ')}.`);
  process.exit(1);
}
console.log('\nAll is well.');
