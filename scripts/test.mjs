import { installChromium, installOldestChromium } from './chromium.mjs';
import { installPackages } from './install.mjs';
import { passes } from './run-in-time.mjs';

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

const failed = [];
for (const [name, ...command] of steps) {
  if (!(await passes(name, 'npx', '--no-install', ...command))) failed.push(name);
}

if (failed.length > 0) {
  console.error(`\nFailed: ${failed.join(', ')}.`);
  process.exit(1);
}
console.log('\nAll is well.');
