import type { Page } from '@playwright/test';

import { median, signIn, type Bench } from './bench';

/** A learner who does not stop: cram sessions have fifty cards each. */
const sessions = 3;

export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  await signIn(page, address);
  await page.goto(`${address}/flashcard`);

  const times: number[] = [];
  const memory: number[] = [];
  for (let session = 0; session < sessions; session++) {
    await startCram(page);
    times.push(...(await page.evaluate(gradeAll)));
    memory.push(await usedMemory(page));
    await page.getByRole('button', { name: 'Back to decks' }).click();
  }
  await page.close();
  const [first = 0, last = 0] = [memory[0], memory.at(-1)];
  return [
    ['from a grade to the next card (at most 34)', median(times), 'ms'],
    [`memory that ${times.length} answers leave behind`, (last - first) / 1e6, 'MB'],
  ];
};

async function startCram(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Start cram' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Start cram' }).click();
  await page.getByRole('heading', { name: /^0 of / }).waitFor();
}

/** Runs in the page: turns and grades each card, and measures until the next one is drawn. */
async function gradeAll(): Promise<number[]> {
  const press = (key: string) =>
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  const drawn = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  /** Nobody grades an answer before the card has turned. */
  const look = () => new Promise((done) => setTimeout(done, 300));
  const progress = () => document.querySelector('h1[tabindex]')?.textContent;
  const isTurned = () => document.querySelector('[data-place=top] [data-revealed=true]') !== null;
  const times: number[] = [];
  for (;;) {
    press(' ');
    await look();
    await drawn();
    const start = performance.now();
    press('3');
    do await drawn();
    while (isTurned() && performance.now() < start + 2000);
    if (!/^\d+ of /.test(progress() ?? '')) return times;
    times.push(performance.now() - start);
  }
}

async function usedMemory(page: Page): Promise<number> {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devtools.send('Runtime.getHeapUsage');
  await devtools.detach();
  return usedSize;
}
