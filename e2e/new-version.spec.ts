import { cpSync, readdirSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { buildNextVersion, publishAs, serve } from './builds';
import { expect, keptOnDevice, seen, test } from './fixtures';

test.use({ isKeptAtOnce: true });

test('a new version waits until the page is put aside', async ({ page, server }, testInfo) => {
  const folder = testInfo.outputPath('dist');
  cpSync(process.env.BUILD_DIR ?? '', folder, { recursive: true });
  const { address, stop } = await serve(folder);
  const mark = '<meta name="next">';
  await page.goto(`${address}/speak/practice`);
  await keptOnDevice(page);

  publishAs(folder, 'version-2', (text) => text.replace('<title>', `${mark}<title>`));
  const served = () => page.evaluate(async () => (await fetch('/')).text());
  await page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    await registration.update();
    while (!registration.waiting) await new Promise((done) => setTimeout(done, 20));
  });
  await page.reload(); // what loads now must not lose its files on the way
  await expect(seen(page).getByRole('heading').first()).toBeVisible();
  await page.waitForTimeout(500);
  expect(await served()).not.toContain(mark);

  await page.evaluate(async () => {
    const hasChanged = new Promise((done) =>
      navigator.serviceWorker.addEventListener('controllerchange', done),
    );
    dispatchEvent(new Event('pagehide'));
    await hasChanged;
  });
  await expect.poll(served).toContain(mark);

  const next = page.locator('meta[name=next]');
  const returnMuchLater = () =>
    page.evaluate(() => {
      const now = Date.now();
      Date.now = () => now + 3_600_000;
      document.dispatchEvent(new Event('visibilitychange'));
    });
  await returnMuchLater();
  await seen(page).click({ position: { x: 8, y: 8 } });
  await page.goBack();
  await page.getByRole('button', { name: 'Keep going' }).click();
  await expect(next).toHaveCount(0); // nothing begins anew in the middle of a session

  await server.set('config', { 'mobile.minSupportedVersion': '9.0.0' });
  await returnMuchLater();
  await expect(next).toHaveCount(1);
  stop();
});

for (const [name, missing] of [
  ['was cut short', undefined],
  ['was only half published', '<!doctype html>'],
] as const) {
  test(`an update that ${name} is passed over, and an open page keeps its code`, async ({
    page,
  }, testInfo) => {
    const folder = testInfo.outputPath('dist');
    cpSync(process.env.BUILD_DIR ?? '', folder, { recursive: true });
    const { address, stop } = await serve(folder, { missing });
    await page.goto(address);
    await keptOnDevice(page);

    const code = readdirSync(join(folder, 'assets')).find((file) => file.startsWith('play-hub'));
    rmSync(join(folder, 'assets', code ?? ''));
    const withoutCode = (text: string) => text.replace(`/assets/${code}`, '/icon.svg');
    publishAs(folder, 'version-2', (text) =>
      withoutCode(text).replace('= [', '= ["/assets/new.js",'),
    );
    await page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready;
      await registration.update();
      while (registration.installing) await new Promise((done) => setTimeout(done, 20));
    });
    publishAs(folder, 'version-3', (text) => text.replace('"/assets/new.js",', ''));
    await page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready;
      while (!registration.waiting) {
        await registration.update();
        await new Promise((done) => setTimeout(done, 100));
      }
      const hasChanged = new Promise((done) =>
        navigator.serviceWorker.addEventListener('controllerchange', done),
      );
      dispatchEvent(new Event('pagehide'));
      await hasChanged;
    });
    // The page hears of its new worker before that one has cleared up.
    const versions = () => page.evaluate(() => caches.keys());
    await expect.poll(async () => (await versions()).join()).not.toContain('version-2');
    const type = await page.evaluate(
      async (path) => (await fetch(path)).headers.get('content-type'),
      `/assets/${code}`,
    );
    expect(type).toMatch(/javascript|css/);
    stop();
  });
}

for (const [name, breakPage] of [
  [
    'fails as it begins',
    (text: string) => text.replace('<title>', '<script src="/assets/fault.js"></script><title>'),
  ],
  [
    'lacks its code',
    (text: string) => text.replace(/(?<=type="module".* src=")[^"]+/, '/icon.svg'),
  ],
] as const) {
  test(`a version that ${name} gives way to the next at once, in all tabs`, async ({
    page,
    context,
  }, testInfo) => {
    const folder = testInfo.outputPath('dist');
    cpSync(process.env.BUILD_DIR ?? '', folder, { recursive: true });
    const { address, stop } = await serve(folder);
    await page.goto(address);
    await keptOnDevice(page);
    writeFileSync(join(folder, 'assets/fault.js'), 'matchMedia = null;');
    publishAs(folder, 'version-2', breakPage);
    await page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready;
      await registration.update();
      while (!registration.waiting) await new Promise((done) => setTimeout(done, 20));
      const hasChanged = new Promise((done) =>
        navigator.serviceWorker.addEventListener('controllerchange', done),
      );
      dispatchEvent(new Event('pagehide'));
      await hasChanged;
    });
    const other = await context.newPage();
    const menus = [page, other].map((tab) => tab.getByRole('navigation', { name: 'Main' }));
    await Promise.all([page.reload(), other.goto(address)]);
    await page.waitForTimeout(1000);
    for (const menu of menus) await expect(menu).toBeHidden();

    cpSync(process.env.BUILD_DIR ?? '', folder, { recursive: true });
    publishAs(folder, 'version-3');
    await page.reload();
    for (const menu of menus) await expect(menu).toBeVisible();
    stop();
  });
}

test('a new version costs what has changed, and an open page goes on', async ({
  page,
  browser,
}, testInfo) => {
  const folder = testInfo.outputPath('dist');
  cpSync(process.env.BUILD_DIR ?? '', folder, { recursive: true });
  const next = testInfo.outputPath('next');
  const built = buildNextVersion(next); // meanwhile the pages get the first one
  const { address, asked, stop } = await serve(folder);
  await page.goto(address);
  await keptOnDevice(page);
  const guest = await browser.newPage();
  await guest.goto(address);
  await expect.poll(() => guest.evaluate(async () => Boolean(await caches.match('/')))).toBe(true);

  await built;
  rmSync(folder, { recursive: true });
  renameSync(next, folder);
  asked.length = 0;
  await page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    await registration.update();
    while (!registration.waiting) await new Promise((done) => setTimeout(done, 20));
  });
  const changed = expect.stringMatching(/^\/assets\/about-page-\w+\.js$/);
  expect(asked.toSorted()).toEqual(['/', changed, '/sw.js']);

  // This page was never opened here, and the server no longer has it as it was.
  await guest.getByRole('button', { name: 'More' }).click();
  await guest.getByRole('button', { name: 'About Velunkora' }).click();
  await expect(guest.getByRole('heading', { name: 'Meet Velunkora' })).toBeVisible();
  await guest.close();
  stop();
});
