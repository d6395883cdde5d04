/*
 * Checks that the app comes up, or at least says why it cannot: without a connection, without
 * storage, with spoilt preferences, with a browser function that throws and with a wrong build
 * setting. Trouble inside the browser is planted with `addInitScript`, which runs ahead of the
 * page's own scripts and so has to be called before `goto`.
 */
import { build, serve } from './builds';
import { expect, keptOnDevice, seen, test } from './fixtures';

test('says first what it talks to', async ({ page }) => {
  // Listening starts before the page is opened, so `line` is the very first message on the
  // console.
  const [line] = await Promise.all([page.waitForEvent('console'), page.goto('/')]);
  expect(line.text()).toBe(
    `[velunkora.app] Starting Velunkora Dev against http://localhost:${process.env.API_PORT}`,
  );
});

test('starts and works without a connection', async ({ page, context }) => {
  await page.goto('/');
  await keptOnDevice(page);
  await context.setOffline(true);
  // This page was not opened while there was a connection, so it has to come out of what was kept
  // on the device.
  await page.goto('/help/faq');
  await expect(seen(page).getByRole('heading', { level: 1 })).toContainText('FAQ');
  await page.getByRole('button', { name: 'Kana' }).click();
  await expect(page).toHaveURL('/kana');
});

test('a phone offers to install it', async ({ page, context }) => {
  await page.goto('/');
  const devTools = await context.newCDPSession(page);
  const { installabilityErrors } = await devTools.send('Page.getInstallabilityErrors');
  const reasons = installabilityErrors.map(({ errorId }) => errorId);
  // The test's own browser context counts as incognito, which is a reason against installing by
  // itself. Any other reason fails the test.
  expect(reasons.filter((reason) => reason !== 'in-incognito')).toEqual([]);
});

test('a build with a wrong setting says what to mend', async ({ page }, testInfo) => {
  const folder = testInfo.outputPath('dist');
  // This test needs a build of its own, made in its output folder: flavor staging together with a
  // plain http address is the combination that the page must name.
  await build(folder, { FLAVOR: 'staging', API_BASE_URL: 'http://api.example.org' });
  const { address, stop } = await serve(folder);
  await page.goto(address);
  await expect(page.getByRole('heading', { name: 'This build is misconfigured' })).toBeVisible();
  await expect(page.getByText('is cleartext http and flavor staging does not')).toBeVisible();
  stop();
});

test('a browser that keeps nothing gets a page that says so', async ({ page }) => {
  await page.addInitScript(() => {
    // The getter throws as soon as `localStorage` is read, before any method on it is called, so
    // code that guards just `getItem` or `setItem` would still fail.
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
