import type { Page } from '@playwright/test';

import { median, type Bench } from './bench';
import { motionAfterPress, type Motion } from './motion';

const lessons = ['Five vowels', 'Station and tree', 'Morning, umbrella'];

/** One as most are, and one with every kind of exercise. */
const readThrough = ['after-work', 'im-sari'];

/** Lessons that are on the device are opened from the path; then two are read to their ends. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  await page.goto(`${address}/learn`);
  await page.getByRole('button', { name: 'Skip' }).click();
  const opened: number[] = [];
  for (const lesson of lessons) {
    await page.getByRole('button', { name: lesson }).click();
    await page.getByRole('button', { name: 'Start', exact: true }).waitFor();
    await atRest(page);
    opened.push(await page.evaluate(openLesson));
    await page.getByRole('button', { name: 'Close the lesson' }).click();
    await page.getByRole('button', { name: lesson }).waitFor();
  }
  const turns: Motion[] = [];
  for (const slug of readThrough) {
    await page.goto(`${address}/learn/lesson/${slug}`);
    const next = page.getByRole('button', { name: 'Continue', exact: true });
    await next.waitFor();
    while (await next.isVisible()) {
      await atRest(page);
      turns.push(await motionAfterPress(next));
    }
  }
  await page.close();
  return [
    ['from a tap to the first step of a lesson (at most 300)', median(opened), 'ms'],
    ['from a press to the turn of a step', Math.max(...turns.map(({ delay }) => delay)), 'ms'],
    ['dropped frames: a step turns', Math.max(...turns.map(({ dropped }) => dropped)), '%'],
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
