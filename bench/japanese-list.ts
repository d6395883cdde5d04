import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import type { Page } from '@playwright/test';
import { build, preview } from 'vite';

import type { Bench } from './bench';

/** Scrolls through the 500 words with readings in the gallery. */
export const bench: Bench = async ({ openPhone }) => {
  const outDir = mkdtempSync(join(tmpdir(), 'gallery-'));
  const settings = {
    configFile: 'vite.config.ts',
    root: 'src/gallery',
    logLevel: 'error',
  } as const;
  await build({ ...settings, build: { outDir, emptyOutDir: true } });
  const server = await preview({ ...settings, build: { outDir }, preview: { port: 0 } });
  const page = await openPhone();
  await page.goto(server.resolvedUrls?.local[0] ?? '');
  await page.locator('#long-list').scrollIntoViewIfNeeded();
  await page.waitForTimeout(1000);
  const frames = await framesOf(page, () => scroll(page));
  await page.close();
  await server.close();
  rmSync(outDir, { recursive: true });

  const at = (share: number) => frames[Math.floor((frames.length - 1) * share)] ?? Number.NaN;
  return [
    [
      'frames that came late',
      (frames.filter((time) => time > 25).length / frames.length) * 100,
      '%',
    ],
    ['time of a frame, median', at(0.5), 'ms'],
    ['time of a frame, longest of a hundred', at(0.99), 'ms'],
  ];
};

async function scroll(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 600,
    yDistance: -20_000,
    speed: 4000,
    gestureSourceType: 'touch',
  });
}

/** How long (ms) each frame took while something was going on, the shortest first. */
async function framesOf(page: Page, act: () => Promise<void>): Promise<readonly number[]> {
  const recording = await page.evaluateHandle(() => {
    const times: number[] = [];
    void (async () => {
      while (times.length < 10_000) times.push(await new Promise<number>(requestAnimationFrame));
    })();
    return times;
  });
  await act();
  const times = await recording.jsonValue();
  return times
    .slice(1)
    .map((time, index) => time - (times[index] ?? 0))
    .sort((a, b) => a - b);
}
