import type { Page } from '@playwright/test';

import { median, type Bench } from './bench';
import { inGallery } from './gallery';

interface Watched {
  /** What each piece of a frame took (ms). */
  work: number[];
  firstOutline: number | null;
}

/** How soon the data of a mascot are a picture, and what it costs in each frame while it lives. */
export const bench: Bench = async (application) => {
  const home = await application.openPhone();
  await home.addInitScript(watch);
  await home.goto(application.address);
  await home.waitForTimeout(5000);
  const first = await firstPicture(home);
  await home.close();

  const [idle, jump] = await inGallery(application, async (page) => {
    await page.addInitScript(watch);
    await page.goto(new URL('/mascots', page.url()).href);
    const button = page.getByRole('button', { name: 'econ.levelUp' });
    await button.scrollIntoViewIfNeeded();
    await page.waitForTimeout(5000);
    const atRest = await workOf(page, 3000);
    await button.click();
    return [atRest, await workOf(page, 1500)];
  });
  return [
    ['from the data to the first picture', first, 'ms'],
    ['a frame of an idle mascot', median(idle), 'ms'],
    ['a frame of one that jumps among confetti', median(jump), 'ms'],
  ];
};

/** Runs in the page. */
function watch() {
  const watched: Watched = { work: [], firstOutline: null };
  Object.assign(window, { watched });
  const request = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (draw) =>
    request((time) => {
      const start = performance.now();
      draw(time);
      watched.work.push(performance.now() - start);
    });
  window.Path2D = class extends Path2D {
    constructor(path?: Path2D | string) {
      super(path);
      watched.firstOutline ??= performance.now();
    }
  };
}

const firstPicture = (page: Page): Promise<number> =>
  page.evaluate(() => {
    const { watched } = window as unknown as { watched: Watched };
    const data = performance.getEntriesByType('resource').find(({ name }) => /\/rig-/.test(name));
    const { responseEnd } = data as PerformanceResourceTiming;
    return (watched.firstOutline ?? Number.NaN) - responseEnd;
  });

async function workOf(page: Page, duration: number): Promise<readonly number[]> {
  await page.evaluate(() => {
    (window as unknown as { watched: Watched }).watched.work = [];
  });
  await page.waitForTimeout(duration);
  return page.evaluate(() => (window as unknown as { watched: Watched }).watched.work);
}
