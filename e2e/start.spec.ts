import { cpSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { build, serve } from './builds';
import { expect, keptOnDevice, seen, test } from './fixtures';

test('says first what it talks to', async ({ page }) => {
  const [line] = await Promise.all([page.waitForEvent('console'), page.goto('/')]);
  expect(line.text()).toBe(
    `[velunkora.app] Starting Velunkora Dev against http://localhost:${process.env.API_PORT}`,
  );
});

test('starts and works without a connection', async ({ page, context }) => {
  await page.goto('/');
  await keptOnDevice(page);
  await context.setOffline(true);
  await page.goto('/help/faq');
  await expect(seen(page).getByRole('heading', { level: 1 })).toContainText('FAQ');
  await page.getByRole('button', { name: 'Kana' }).click();
  await expect(page).toHaveURL('/kana');
});

test('starts without a connection again once the browser has thrown its files away', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await keptOnDevice(page);
  await page.evaluate(async () => {
    for (const name of await caches.keys()) await caches.delete(name);
  });
  await page.reload();
  await expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/')))).toBe(true);
  await context.setOffline(true);
  await page.goto('/help/faq');
  await expect(seen(page).getByRole('heading', { level: 1 })).toContainText('FAQ');
});

test('a new version waits until the page is put aside', async ({ page, server }, testInfo) => {
  const folder = testInfo.outputPath('dist');
  cpSync(process.env.BUILD_DIR ?? '', folder, { recursive: true });
  const { address, stop } = await serve(folder);
  await page.goto(`${address}/speak/practice`);
  await keptOnDevice(page);

  for (const file of ['index.html', 'sw.js']) {
    const text = readFileSync(join(folder, file), 'utf8');
    const next = text.replace('<title>', '<title>New ').replace("VERSION = '", "VERSION = 'new-");
    writeFileSync(join(folder, file), next);
  }
  const served = () => page.evaluate(async () => (await fetch('/')).text());
  await page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    await registration.update();
    while (!registration.waiting) await new Promise((done) => setTimeout(done, 20));
  });
  expect(await served()).toContain('<title>Velunkora');

  await page.evaluate(async () => {
    const hasChanged = new Promise((done) =>
      navigator.serviceWorker.addEventListener('controllerchange', done),
    );
    dispatchEvent(new Event('pagehide'));
    await hasChanged;
  });
  await expect.poll(served).toContain('<title>New Velunkora');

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
  await expect(page).toHaveTitle('Velunkora'); // nothing begins anew in the middle of a session

  await server.set('config', { 'mobile.minSupportedVersion': '9.0.0' });
  await returnMuchLater();
  await expect(page).toHaveTitle('New Velunkora');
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
    const { address, stop } = await serve(folder, missing);
    await page.goto(address);
    await keptOnDevice(page);

    const code = readdirSync(join(folder, 'assets')).find((file) => file.startsWith('play-hub'));
    const worker = join(folder, 'sw.js');
    const text = readFileSync(worker, 'utf8').replaceAll(`"/assets/${code}",`, '');
    rmSync(join(folder, 'assets', code ?? ''));
    const bad = text.replace("VERSION = '", "VERSION = 'bad-").replace('[', '["/assets/new.js",');
    writeFileSync(worker, bad);
    await page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready;
      await registration.update();
      while (registration.installing) await new Promise((done) => setTimeout(done, 20));
    });
    writeFileSync(worker, text.replace("VERSION = '", "VERSION = 'new-"));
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
    await expect.poll(async () => (await versions()).join()).not.toContain('bad-');
    const type = await page.evaluate(
      async (path) => (await fetch(path)).headers.get('content-type'),
      `/assets/${code}`,
    );
    expect(type).toMatch(/javascript|css/);
    stop();
  });
}

test('a phone offers to install it', async ({ page, context }) => {
  await page.goto('/');
  const devTools = await context.newCDPSession(page);
  const { installabilityErrors } = await devTools.send('Page.getInstallabilityErrors');
  const reasons = installabilityErrors.map(({ errorId }) => errorId);
  expect(reasons.filter((reason) => reason !== 'in-incognito')).toEqual([]);
});

test('a build with a wrong setting says what to mend', async ({ page }, testInfo) => {
  const folder = testInfo.outputPath('dist');
  build(folder, { FLAVOR: 'staging', API_BASE_URL: 'http://api.example.org' });
  const { address, stop } = await serve(folder);
  await page.goto(address);
  await expect(page.getByRole('heading', { name: 'This build is misconfigured' })).toBeVisible();
  await expect(page.getByText('is cleartext http and flavor staging does not')).toBeVisible();
  stop();
});

test('a browser that keeps nothing gets a page that says so', async ({ page }) => {
  await page.addInitScript(() => {
    Object.defineProperty(window, 'localStorage', {
      get() {
        throw new DOMException('Denied', 'SecurityError');
      },
    });
  });
  await page.goto('/');
  await expect(page.getByText('Allow cookies and site data')).toBeVisible();
});

test('a fault outside of all pages leaves something to read', async ({ page }) => {
  await page.addInitScript(() => {
    window.matchMedia = () => {
      throw new Error('Out of order');
    };
  });
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Load again' })).toBeVisible();
});

test('damaged preferences give the defaults', async ({ page }) => {
  await page.addInitScript(() => {
    localStorage.setItem('velunkora_theme', '{{');
    localStorage.setItem('velunkora_custom_palette', '1-2-3');
    localStorage.setItem('velunkora_ui_locale', '??');
  });
  await page.goto('/');
  await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
});
