import type { Page } from '@playwright/test';

import { median, type Bench } from './bench';
import { inGallery } from './gallery';

/** What a living mascot takes from each frame. */
export const bench: Bench = (application) =>
  inGallery(application, async (page) => {
    await page.addInitScript(watchFrames);
    await page.goto(new URL('/mascots', page.url()).href);
    await page.getByRole('slider').scrollIntoViewIfNeeded(); // the mascots stand above it
    await page.waitForTimeout(5000);
    const idle = await workOf(page, 3000);
    // A click would scroll them away.
    await page
      .getByRole('button', { name: 'econ.levelUp' })
      .evaluate((button) => (button as HTMLElement).click());
    const jump = await workOf(page, 1500);
    return [
      ['a frame of an idle mascot', median(idle), 'ms'],
      ['a frame of one that jumps among confetti', median(jump), 'ms'],
    ];
  });

type Watching = typeof globalThis & { frameWork: number[] };

/** Runs in the page. */
function watchFrames() {
  const watching = globalThis as Watching;
  watching.frameWork = [];
  const request = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (draw) =>
    request((time) => {
      const start = performance.now();
      draw(time);
      watching.frameWork.push(performance.now() - start);
    });
}

async function workOf(page: Page, duration: number): Promise<readonly number[]> {
  await page.evaluate(() => {
    (globalThis as Watching).frameWork = [];
  });
  await page.waitForTimeout(duration);
  return page.evaluate(() => (globalThis as Watching).frameWork);
}
