import { installChromium, installOldestChromium } from './chromium.mjs';
import { installPackages } from './install.mjs';
import { runInTime } from './run-in-time.mjs';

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

/** The slowest step takes five minutes, on a busy machine fifteen. After this time (ms) it stands still. */
const patience = 25 * 60_000;

const failed = [];
for (const [name, ...command] of steps) {
  console.log(`\n— ${name}`);
  let code = await runInTime(patience, 'npx', '--no-install', ...command);
  if (code === null) {
    console.error(`\nStood still, and is run once more: ${name}.\n`);
    code = await runInTime(patience, 'npx', '--no-install', ...command);
  }
  if (code !== 0) failed.push(name);
}

if (failed.length > 0) {
  console.error(`\nFailed: ${failed.join(', ')}.`);
  process.exit(1);
}
console.log('\nAll is well.');
