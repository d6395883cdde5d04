import { spawnSync } from 'node:child_process';

import { installChromium } from './chromium.mjs';
import { installPackages } from './install.mjs';

installPackages();
installChromium();

const run = ['--import', 'tsx', 'bench/main.ts', ...process.argv.slice(2)];
process.exit(spawnSync(process.execPath, run, { stdio: 'inherit' }).status ?? 1);
