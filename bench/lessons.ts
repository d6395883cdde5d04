import type { Page } from '@playwright/test';

import { median, type Bench } from './bench';

const lessons = ['Five vowels', 'Station and tree', 'Morning, umbrella'];

/** With every kind of exercise. */
const longLesson = 'im-sari';

/** Lessons that are on the device are opened from the path; then a long one is read to its end. */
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
  await page.goto(`${address}/learn/lesson/${longLesson}`);
  const next = page.getByRole('button', { name: 'Continue', exact: true });
  await next.waitFor();
  const turns: Turn[] = [];
  while (await next.isVisible()) {
    await atRest(page);
    turns.push(await page.evaluate(turnStep));
  }
  await page.close();
  return [
    ['from a tap to the first step of a lesson (at most 300)', median(opened), 'ms'],
    [
      'from a press to the first frame of a turn',
      Math.max(...turns.map(({ delay }) => delay)),
      'ms',
    ],
    ['longest frame while a step turns', Math.max(...turns.map(({ longest }) => longest)), 'ms'],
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

interface Turn {
  readonly delay: number;
  readonly longest: number;
}

/** Runs in the page. */
async function turnStep(): Promise<Turn> {
  const frame = () => new Promise<number>(requestAnimationFrame);
  const buttons = Array.from(document.querySelectorAll('button'));
  const start = performance.now();
  buttons.find(({ textContent }) => textContent === 'Continue')?.click();
  await frame();
  let [longest, last] = [0, await frame()];
  const delay = last - start;
  for (const end = last + 380; last < end;) {
    const now = await frame();
    longest = Math.max(longest, now - last);
    last = now;
  }
  return { delay, longest };
}
