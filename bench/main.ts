/*
 * Starts the application, runs the chosen measurements one after another and prints their figures.
 * Each measurement is imported only when its turn comes and gets `openPhone`, which starts a
 * separate browser for each phone. All profiles lie in one temporary folder, and the server and
 * the browsers are ended even after a failure.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { chromium as playwright, type Page } from '@playwright/test';

import { chromium } from '../scripts/chromium.mjs';
import type { Bench, Device } from './bench';

// Prints the figures of every file in this folder, or of those whose names are given.
process.env.PORT ??= '4373';
// Set before any measurement is imported, because `bench.ts` reads the port as it loads. The
// server started below inherits these variables too.
process.env.API_PORT ??= '4200';
process.env.BUILD_DIR = 'dist-bench';
const address = `http://localhost:${process.env.PORT}`;
const names = process.argv.slice(2);
/**
 * Names are given without their ending: `help` runs `help.ts`. The helper modules are left out
 * even when named.
 */
const files = readdirSync(new URL('.', import.meta.url)).filter(
  (file) =>
    file.endsWith('.ts') &&
    !['main.ts', 'bench.ts', 'device.ts', 'gallery.ts', 'motion.ts'].includes(file) &&
    (names.length === 0 || names.includes(file.slice(0, -3))),
);

const server = spawn(process.execPath, ['scripts/start.mjs'], {
  stdio: ['ignore', 'ignore', 'inherit'],
});
const executablePath = chromium();
const profiles = mkdtempSync(join(tmpdir(), 'bench-'));
const devicesClosed: Promise<void>[] = [];
try {
  await answers(address);
  await answers(`http://127.0.0.1:${process.env.API_PORT}/auth/providers`);
  for (const file of files) {
    const { bench } = (await import(`./${file}`)) as { readonly bench: Bench };
    console.log(`\n${file.slice(0, -3).replaceAll('-', ' ')}`);
    for (const [name, value, unit] of await bench({ address, openPhone })) {
      // 42.26 is printed as 42.3, and 1234.6 as 1,235.
      const digits = value < 100 ? 1 : 0;
      const amount = value.toLocaleString('en-US', { maximumFractionDigits: digits });
      console.log(`  ${name.padEnd(56)}${amount.padStart(12)} ${unit}`);
    }
  }
} finally {
  // The browsers must have let go of their profiles before the folder is removed.
  await Promise.all(devicesClosed);
  rmSync(profiles, { recursive: true, force: true, maxRetries: 10 });
  // `kill` returns false when the server has already ended. Waiting for its exit would then never
  // finish.
  if (server.kill()) await once(server, 'exit');
}

async function answers(url: string): Promise<void> {
  // A refused connection counts as not ready yet, like an answer that is not ok. Only the end of
  // the server's process breaks off the wait.
  while (!(await fetch(url).catch(() => null))?.ok) {
    if (server.exitCode !== null) throw new Error('The application did not start.');
    await new Promise((done) => setTimeout(done, 100));
  }
}

async function openPhone({ isFast = false, ...given }: Device = {}): Promise<Page> {
  // Only a browser with a profile keeps its files on the disk, as a phone does.
  const device = await playwright.launchPersistentContext(mkdtempSync(join(profiles, 'phone-')), {
    viewport: { width: 400, height: 860 },
    ...(executablePath ? { executablePath } : {}),
    ...given,
  });
  const page = await device.newPage();
  // Closing the page closes its whole browser. `page.close()` does not wait for that, so the
  // promise is kept for the end.
  page.once('close', () => devicesClosed.push(device.close()));
  // Functions written here are named by a helper that a page does not have.
  await page.addInitScript('globalThis.__name = (named) => named');
  if (isFast) return page;
  const devTools = await device.newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return page;
}
