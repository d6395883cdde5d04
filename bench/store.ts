import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { chromium as playwright } from '@playwright/test';
import { build, preview } from 'vite';

import { chromium } from '../scripts/chromium.mjs';
import { median, type Bench } from './bench';
import type {} from './pages/store';

const executablePath = chromium();
const launch = executablePath ? { executablePath } : {};

/** The store of somebody who has learnt for many years. */
export const bench: Bench = async () => {
  const outDir = mkdtempSync(join(tmpdir(), 'store-'));
  await build({
    configFile: false,
    logLevel: 'error',
    build: {
      outDir,
      rolldownOptions: { input: 'bench/pages/store.ts', output: { entryFileNames: 'store.js' } },
    },
  });
  writeFileSync(join(outDir, 'index.html'), '<script type="module" src="/store.js"></script>');
  const server = await preview({ configFile: false, build: { outDir }, preview: { port: 0 } });
  // Only a browser with a profile keeps its files on the disk.
  const browser = await playwright.launchPersistentContext(join(outDir, 'profile'), launch);
  const page = await browser.newPage();
  await page.goto(server.resolvedUrls?.local[0] ?? '');
  await page.evaluate(() => window.storeBench.fill());
  const times = await page.evaluate(() => window.storeBench.measure(5));
  await browser.close();
  await server.close();
  rmSync(outDir, { recursive: true });
  return [
    ['open with 100,000 cards (at most 300)', median(times.opening), 'ms'],
    ['next 200 due cards (at most 10)', median(times.queue), 'ms'],
    ['the 50 cards of a cram session (at most 20)', median(times.cram), 'ms'],
    ['count all cards, and those due', median(times.count), 'ms'],
    ['save a review (at most 5)', median(times.review), 'ms'],
    ['start a session (at most 300)', median(times.session), 'ms'],
  ];
};
