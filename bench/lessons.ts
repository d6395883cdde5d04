import type { Page } from '@playwright/test';

import { median, type Bench } from './bench';

const lessons = ['Five vowels', 'Station and tree', 'Morning, umbrella'];

/** Lessons that are on the device are opened from the path, and their first steps turned. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  await page.goto(`${address}/learn`);
  await page.getByRole('button', { name: 'Skip' }).click();
  const opened: number[] = [];
  const turned: number[] = [];
  for (const lesson of lessons) {
    await page.getByRole('button', { name: lesson }).click();
    await page.getByRole('button', { name: 'Start', exact: true }).waitFor();
    await atRest(page);
    opened.push(await page.evaluate(openLesson));
    await atRest(page);
    turned.push(await page.evaluate(longestFrameOfTurn));
    await page.getByRole('button', { name: 'Close the lesson' }).click();
  }
  await page.close();
  return [
    ['from a tap to the first step of a lesson (at most 300)', median(opened), 'ms'],
    ['longest frame while a step turns', median(turned), 'ms'],
  ];
};

/** As long as a learner looks before the next press. */
const atRest = (page: Page) => page.waitForTimeout(1500);

/** Runs in the page. */
async function openLesson(): Promise<number> {
  const isDrawn = () =>
    Array.from(document.querySelectorAll('[data-step]:not([inert]) h2')).some(
      (title) => title.getClientRects().length > 0,
    );
  const buttons = Array.from(document.querySelectorAll('button'));
  const start = performance.now();
  buttons.find(({ textContent }) => textContent === 'Start')?.click();
  while (!isDrawn()) await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  return performance.now() - start;
}

/** Runs in the page. The first frame, which only begins the turn, does not count. */
async function longestFrameOfTurn(): Promise<number> {
  const frame = () => new Promise<number>(requestAnimationFrame);
  const buttons = Array.from(document.querySelectorAll('button'));
  buttons.find(({ textContent }) => textContent === 'Continue')?.click();
  await frame();
  let [longest, last] = [0, await frame()];
  for (const end = last + 380; last < end;) {
    const now = await frame();
    longest = Math.max(longest, now - last);
    last = now;
  }
  return longest;
}
