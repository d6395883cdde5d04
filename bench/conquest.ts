/*
 * Measures the rail map under a turning wheel, and then the answer times of a practice round. The
 * map part counts drawn frames against a rate of 60 a second; the round collects two times for
 * each question. Both parts use the same signed-in page, and the functions given to `evaluate` run
 * inside it.
 */
import type { Page } from '@playwright/test';

import { median, signIn, type Bench } from './bench';

const questions = 12;

/** The largest map is moved and zoomed, then a station is ridden. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  await signIn(page, address);
  await page.goto(`${address}/word-practice/conquest`);
  await page.getByRole('button', { name: 'N1', exact: true }).click();
  await page.getByRole('img', { name: 'Shinkansen rail map' }).waitFor();
  await page.waitForTimeout(1500);
  const panned = await page.evaluate(droppedShare, { deltaX: -14, deltaY: -9, ctrlKey: false });
  // A wheel event with `ctrlKey` is how browsers report a pinch on a touchpad, so the same
  // function also serves for zooming.
  const zoomed = await page.evaluate(droppedShare, { deltaX: 0, deltaY: 4, ctrlKey: true });
  const { verdicts, words } = await ride(page, address);
  await page.close();
  return [
    ['dropped frames while the largest map is moved', panned, '%'],
    ['dropped frames while it is zoomed', zoomed, '%'],
    ['from a choice to its verdict', median(verdicts), 'ms'],
    ['from there to the next word (at most 100)', median(words), 'ms'],
  ];
};

/** Runs in the page: turns the wheel in every frame, there and back. */
async function droppedShare(turn: WheelEventInit): Promise<number> {
  const frame = () => new Promise<number>(requestAnimationFrame);
  const map = document.querySelector('svg[role=img]');
  const { deltaX = 0, deltaY = 0 } = turn;
  const start = await frame();
  let drawn = 0;
  let now = start;
  for (; drawn < 120; drawn++) {
    // Thirty frames one way and thirty back: a `deltaX` of -14 adds up to -420 and then returns to
    // 0, so the map is not pushed ever further to one side.
    const way = drawn % 60 < 30 ? 1 : -1;
    const change = { ...turn, deltaX: way * deltaX, deltaY: way * deltaY };
    map?.dispatchEvent(new WheelEvent('wheel', { ...change, bubbles: true, cancelable: true }));
    now = await frame();
  }
  // 120 frames that took 2.5 seconds had room for 150, which gives 1 - 120 / 150, or 20%. On a
  // screen faster than 60 Hz the result would be negative, hence the floor of 0.
  return Math.max(0, 1 - drawn / ((now - start) / (1000 / 60))) * 100;
}

async function ride(page: Page, address: string) {
  await page.goto(`${address}/word-practice?station=jy-01&level=N5`);
  const verdicts: number[] = [];
  const words: number[] = [];
  await page.getByRole('heading', { name: /^1 of / }).waitFor();
  for (let question = 0; question < questions; question++) {
    await page.waitForTimeout(800); // the learner reads
    // Presses the last visible choice, whether it is right or not. The footer button is pressed
    // afterwards, as it leads to the next question.
    verdicts.push(await page.evaluate(timeOfPress, 'fieldset button'));
    await page.waitForTimeout(400);
    words.push(await page.evaluate(timeOfPress, 'footer button'));
  }
  return { verdicts, words };
}

/** Runs in the page: from a press until what it changes is drawn. */
async function timeOfPress(selector: string): Promise<number> {
  // Buttons that are in the document but not displayed are left out, as `at(-1)` could otherwise
  // pick one of them.
  const shown = Array.from(document.querySelectorAll<HTMLElement>(selector)).filter((one) =>
    one.checkVisibility(),
  );
  const start = performance.now();
  shown.at(-1)?.click();
  await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  return performance.now() - start;
}
