import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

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
