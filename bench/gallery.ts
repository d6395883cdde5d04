/*
 * Builds and serves the gallery for one measurement, and records the frames of whatever happens in
 * it. `inGallery` owns the build folder, the server and the page, and clears them away even when
 * the measurement fails. `framesOf` and `lateShare` turn an act on that page into numbers.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import type { Page } from '@playwright/test';
import { build, preview } from 'vite';

import type { Application } from './bench';

const settings = {
  configFile: 'vite.config.ts',
  root: 'src/gallery',
  logLevel: 'error',
} as const;

/** Opens the gallery, built as for learners, on a phone. */
export async function inGallery<T>(
  { openPhone }: Application,
  act: (page: Page) => Promise<T>,
): Promise<T> {
  const outDir = mkdtempSync(join(tmpdir(), 'gallery-'));
  await build({ ...settings, build: { outDir, emptyOutDir: true } });
  // Port 0 lets the system choose a free one, so the address has to be read from the server
  // afterwards.
  const server = await preview({ ...settings, build: { outDir }, preview: { port: 0 } });
  const page = await openPhone();
  try {
    await page.goto(server.resolvedUrls?.local[0] ?? '');
    return await act(page);
  } finally {
    await page.close();
    await server.close();
    rmSync(outDir, { recursive: true });
  }
}

/** How long (ms) each frame took while something was going on, the shortest first. */
export async function framesOf(page: Page, act: () => Promise<void>): Promise<readonly number[]> {
  // The loop is not awaited, so the handle to the still growing array comes back at once and `act`
  // runs while frames are recorded. `jsonValue` later copies what is there.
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

/**
 * 25 ms is one and a half frames at 60 Hz: 16.7 ms is on time, 33.3 ms is late.
 */
export const lateShare = (frames: readonly number[]): number =>
  (frames.filter((time) => time > 25).length / frames.length) * 100;
