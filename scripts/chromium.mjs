import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';
import { brotliDecompressSync } from 'node:zlib';

import { installAside } from './install.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
/** It draws no window around its pages, which is a third of the work of the tests, and shows no notifications. */
const withoutWindow = 'chromium-headless-shell';

/** Where Chromium is: the setting CHROMIUM, else PATH, else what Playwright has downloaded (undefined). */
export const chromium = () => find([withoutWindow, ...names]);

/** The same for what needs all of it. */
export const wholeChromium = () => find(names);

/**
 * How the tests start it. Each page compiles the store anew, and no test lasts so long that it would pay to
 * optimize that.
 */
export function launchOptions() {
  const executablePath = chromium();
  return { ...(executablePath && { executablePath }), args: ['--js-flags=--liftoff-only'] };
}

function find(programs) {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return programs.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync);
}

/** Finds Chromium or installs it: Debian's packages where apt and root are there, else Playwright's. */
export function installChromium() {
  if (chromium()) return;
  const run = (command, ...args) => execFileSync(command, args, { stdio: 'inherit' });
  try {
    if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
      run('apt-get', 'update', '-qq');
      run('apt-get', 'install', '-y', '-qq', 'chromium', withoutWindow);
    } else {
      run('npx', 'playwright', 'install', 'chromium');
    }
  } catch {
    console.error('The tests need Chromium: install it, or set CHROMIUM to its full path.');
    process.exit(1);
  }
}

const aside = resolve('.chromium');
/** The oldest engine that the application is for. Only a test needs it, and goes without where it is not. */
export const oldestChromium = join(aside, 'chromium-111');

export function installOldestChromium() {
  if (existsSync(oldestChromium)) return;
  try {
    installAside(aside, '@sparticuz/chromium@111.0.0', 120_000);
    const packed = readFileSync(join(aside, 'node_modules/@sparticuz/chromium/bin/chromium.br'));
    const unpacked = `${oldestChromium}.${process.pid}`; // another run may be at it too
    writeFileSync(unpacked, brotliDecompressSync(packed), { mode: 0o755 });
    renameSync(unpacked, oldestChromium);
  } catch {
    console.log('The oldest engine is not tested: it could not be installed.');
  }
}
