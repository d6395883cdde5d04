import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';
import { brotliDecompressSync } from 'node:zlib';

import { installAside } from './install.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** Where Chromium is: the setting CHROMIUM, else PATH, else what Playwright has downloaded (undefined). */
export function chromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders.flatMap((folder) => names.map((name) => join(folder, name))).find(existsSync);
}

/** Finds Chromium or installs it: Debian's package where apt and root are there, else Playwright's. */
export function installChromium() {
  if (chromium()) return;
  const run = (command, ...args) => execFileSync(command, args, { stdio: 'inherit' });
  try {
    if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
      run('apt-get', 'update', '-qq');
      run('apt-get', 'install', '-y', '-qq', 'chromium');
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
