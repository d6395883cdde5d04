/*
 * Writes to the app's store without pause, ends the browser in the middle of it and counts what is
 * left. The built store worker is used directly: `write` sends one insert after another and
 * reports each answer to the test through the exposed function `saved`, and `countChanges` asks a
 * fresh worker for the number of entries. What was answered must be there in the next round. The
 * second test does the same from the outside, with a guest in a lesson.
 */
import { readdirSync } from 'node:fs';

import { chromium as playwright, type BrowserContext, type Page } from '@playwright/test';

import { chromium } from '../scripts/chromium.mjs';
import type { Call, Message } from '../src/core/data/database/worker';
import { expect, test } from './fixtures';

/**
 * If this is empty, the spreads below add nothing and Playwright picks its own browser.
 */
const executablePath = chromium();

test('what was saved survives reloads and a killed browser', async ({ baseURL }, info) => {
  const counted = { saved: 0 };
  for (const end of ['reload', 'kill', 'kill']) {
    // Only a browser with a profile keeps its files.
    const browser = await playwright.launchPersistentContext(info.outputPath('profile'), {
      ...(executablePath && { executablePath }),
    });
    // Exposed on the whole context before the page exists, so the function is there again after
    // each reload.
    await browser.exposeFunction('saved', () => counted.saved++);
    const page = await browser.newPage();
    // The manifest lies on the app's origin, so the worker can be started from there and finds the
    // same files, while no page of the app is running beside it.
    await page.goto(`${baseURL}/manifest.webmanifest`);
    // More than counted is fine: an entry may have been stored just before the end, with its
    // answer no longer reaching the test. Fewer would mean a loss.
    expect(await countChanges(page)).toBeGreaterThanOrEqual(counted.saved);
    for (let reload = 0; end === 'reload' && reload < 10; reload++) {
      await saveSome(page, 10, counted);
      // Goes on as soon as the new document has begun, which cuts off the worker while inserts are
      // still running.
      await page.reload({ waitUntil: 'commit' });
    }
    await saveSome(page, 100, counted);
    await kill(browser, page);
  }
  // The round with reloads adds at least 10 times 10 and then 100, the two others 100 each: 400 in
  // all. This guards against rounds that saved nothing.
  expect(counted.saved).toBeGreaterThanOrEqual(400);
});

test('a guest whose browser is killed goes on where they were', async ({
  baseURL,
  world,
}, info) => {
  const lesson = `${baseURL}/learn/lesson/five-vowels`;
  // Both launches share one profile folder and one world, so the second browser finds what the
  // first left behind.
  const open = () =>
    playwright.launchPersistentContext(info.outputPath('profile'), {
      ...(executablePath && { executablePath }),
      extraHTTPHeaders: { 'x-world': world },
    });
  const first = await open();
  const page = await first.newPage();
  await page.goto(lesson);
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByText(/^Step 2\//)).toBeInViewport();
  await kill(first, page);

  const second = await open();
  const again = await second.newPage();
  await again.goto(lesson);
  await expect(again.getByText('Picking up at step 2')).toBeVisible();
  await second.close();
});

/**
 * Ends the browser without letting it tidy up. The wait for `close` begins before the crash is
 * sent. The command itself is not awaited, and its failure is ignored, because a crashed browser
 * cannot answer it.
 */
async function kill(browser: BrowserContext, page: Page): Promise<void> {
  const devTools = await browser.newCDPSession(page);
  const isClosed = browser.waitForEvent('close');
  devTools.send('Browser.crash').catch(() => {});
  await isClosed;
}

/** Keeps the store busy, and returns while it still is. */
async function saveSome(
  page: Page,
  least: number,
  counted: { readonly saved: number },
): Promise<void> {
  // Taken before the writing starts, since `counted` grows from outside through `saved` while this
  // function waits.
  const enough = counted.saved + least;
  await page.evaluate(write, storeWorker());
  // Asked every 5 ms, so that the caller can strike shortly after the goal is reached, with the
  // worker still writing.
  await expect.poll(() => counted.saved, { intervals: [5] }).toBeGreaterThanOrEqual(enough);
}

/** The application's own store, without its pages. */
const storeWorker = () => {
  // Of the worker's built name just the beginning is known, so the folder is searched for it.
  // `BUILD_DIR` must hold a finished build.
  const files = readdirSync(`${process.env.BUILD_DIR}/assets`);
  return `/assets/${files.find((file) => file.startsWith('worker-'))}`;
};

/**
 * Runs inside the page: Playwright sends it over as text, so it can use its argument and the
 * browser's globals but no value from this module. Types are fine, as they vanish.
 */
function write(address: string): void {
  const worker = new Worker(address, { type: 'module' });
  const saveNext = () => {
    const change = { clientMutationId: crypto.randomUUID(), userId: 'u1', kind: 'lesson.step' };
    const request = { method: 'POST', path: '/x', payload: '{}', createdAt: Date.now() };
    const values = [{ ...change, ...request }];
    worker.postMessage({ id: 1, name: 'insertOutboxEntry', values } satisfies Call);
  };
  worker.addEventListener('message', ({ data }: MessageEvent<Message>) => {
    // Logs are passed over. So is a failure, which ends the chain, and then the poll in `saveSome`
    // runs out of time.
    if (data.is !== 'answer') return;
    (window as unknown as { saved(): void }).saved();
    // The next insert waits for the answer to the last, so one at most is unanswered when the
    // browser ends.
    saveNext();
  });
  saveNext();
}

const countChanges = (page: Page): Promise<number> =>
  page.evaluate(async (address) => {
    const worker = new Worker(address, { type: 'module' });
    const call: Call = { id: 1, name: 'countOutbox', values: ['u1'] };
    // The listener below is added in the same turn, before an answer can be delivered.
    worker.postMessage(call);
    const count = await new Promise<{ pending: number }>((resolve, reject) => {
      worker.addEventListener('message', ({ data }: MessageEvent<Message>) => {
        if (data.is === 'answer') resolve(data.value as { pending: number });
        else if (data.is !== 'log') reject(new Error(data.failure.text));
      });
    });
    // Ended here, so that it does not stay open beside the worker that `write` starts.
    worker.terminate();
    return count.pending;
  }, storeWorker());
