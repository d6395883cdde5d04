import type { Page, Route } from '@playwright/test';

import { serve } from './builds';
import { expect, keptOnDevice, seen, test } from './fixtures';

test.use({ isKeptAtOnce: true });

/** How many scripts and styles of the application are not on the device yet. */
const missingParts = (page: Page): Promise<number> =>
  page.evaluate(async () => {
    const map = document.querySelector('script[type=importmap]')?.textContent ?? '';
    const { imports } = JSON.parse(map) as { imports: Record<string, string> };
    const kept = await Promise.all(Object.values(imports).map((file) => caches.match(file)));
    return kept.filter((copy) => !copy).length;
  });

/** As long as more of them come, a busy machine may take its time. */
async function allKept(page: Page): Promise<void> {
  let missing = await missingParts(page);
  while (missing > 0) {
    const before = missing;
    await expect.poll(async () => (missing = await missingParts(page))).toBeLessThan(before);
  }
}

/** Until the application starts without a connection. */
const startKept = (page: Page) =>
  expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/')))).toBe(true);

const opensOffline = async (page: Page) => {
  await page.goto(new URL('/help/faq', page.url()).href);
  await expect(seen(page).getByRole('heading', { level: 1 })).toContainText('FAQ');
};

test('cut off for a moment on the first visit, it still comes to stay', async ({ page }) => {
  let cutAt = 0;
  const isCut = (count: number) => {
    if (count === 40 || count === 300) cutAt = Date.now();
    return Date.now() - cutAt < 300;
  };
  const { address, stop } = await serve(process.env.BUILD_DIR ?? '', { isCut });
  await page.goto(address);
  await page.getByRole('button', { name: 'Learn' }).click();
  await allKept(page);
  stop();
  await opensOffline(page);
});

test('cut off before the first page has come, it comes all the same', async ({ page }) => {
  let cutAt = 0;
  const isCut = (count: number) => {
    if (count === 4) cutAt = Date.now();
    return Date.now() - cutAt < 300;
  };
  const { address, stop } = await serve(process.env.BUILD_DIR ?? '', { isCut });
  await page.goto(address);
  await expect(page.getByRole('button', { name: 'Learn' })).toBeVisible();
  stop();
});

test('an old page that a proxy has kept gives way to the next', async ({ page }) => {
  const { address, stop } = await serve(process.env.BUILD_DIR ?? '');
  const sendOldPage = async (route: Route) => {
    const text = await (await route.fetch()).text();
    const body = text.replace(/(?<=type="module" .*src="\/assets\/)/, 'old-');
    await route.fulfill({ body, contentType: 'text/html' });
  };
  await page.route(`${address}/`, sendOldPage, { times: 1 });
  await page.goto(address);
  await expect(page.getByRole('button', { name: 'Learn' })).toBeVisible();
  stop();
});

test('who only looks gets the start, and who stays gets everything', async ({ page }) => {
  const opened = Date.now();
  await page.clock.install();
  await page.goto('/');
  await startKept(page);
  await page.clock.pauseAt(opened + 50_000);
  await page.waitForTimeout(1000);
  expect(await missingParts(page)).toBeGreaterThan(300);
  await page.clock.fastForward(60_000);
  await page.clock.resume();
  await allKept(page);
});

/** Runs in the page, whose browser tells little of its line by itself. */
function connectBy(line: { readonly type?: string; readonly saveData?: boolean }): void {
  const connection = Object.assign(new EventTarget(), line);
  Object.defineProperty(navigator, 'connection', { value: connection });
}

test('over wifi everything comes at once', async ({ page }) => {
  await page.addInitScript(connectBy, { type: 'wifi' });
  await page.goto('/');
  await allKept(page);
});

for (const [who, line, choice] of [
  ['the phone', { type: 'wifi', saveData: true }, 'false'],
  ['the learner', { type: 'wifi' }, 'true'],
] as const) {
  test(`where ${who} saves data, only what was opened is kept`, async ({ page, context }) => {
    await page.addInitScript(connectBy, line);
    await page.addInitScript((is) => localStorage.setItem('velunkora_data_saver', is), choice);
    await page.goto('/');
    await startKept(page);
    await page.getByRole('button', { name: 'Play' }).click();
    await expect(seen(page).getByRole('heading', { level: 1 })).toBeVisible();
    await page.waitForTimeout(1000);
    expect(await missingParts(page)).toBeGreaterThan(300);
    await context.setOffline(true);
    await page.reload();
    await expect(seen(page).getByRole('heading', { level: 1 })).toBeVisible();
  });
}

test('it comes back once the browser has thrown its files away', async ({ page, context }) => {
  await page.goto('/');
  await keptOnDevice(page);
  await page.evaluate(async () => {
    for (const name of await caches.keys()) await caches.delete(name);
  });
  await page.reload();
  await allKept(page);
  await context.setOffline(true);
  await opensOffline(page);
});

test('on a slow line the name stands there until the application comes', async ({ page }) => {
  const name = page.locator('.stand-in');
  let arrive = () => {};
  const script = new Promise<void>((resolve) => (arrive = resolve));
  await page.route('**/assets/index-*.js', async (route) => {
    await script;
    await route.continue();
  });
  await page.goto('/', { waitUntil: 'commit' });
  await expect(name).toHaveText('Velunkora');
  arrive();
  await expect(seen(page).getByRole('heading', { level: 1 })).toBeVisible();
  await expect(name).toBeHidden();
});
