import type { Page } from '@playwright/test';

import { expect, seen, test } from './fixtures';

/** As when the learner returns to the application. */
const comeBack = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

test('closes for maintenance over a live page, and opens again', async ({ page, server }) => {
  const message = { en: 'New roof tiles', id: 'Genteng baru' };
  const hour = 3_600_000;
  const estimatedEnd = new Date(Date.now() + hour).toISOString();
  await page.clock.install({ time: Date.now() + 24 * hour }); // the device's clock is wrong
  await page.goto('/dictionary');
  await page.getByRole('button', { name: 'More' }).click();
  const sheet = page.getByRole('dialog', { name: 'All sections' });
  await expect(sheet).toBeVisible();

  await server.set('status', { maintenance: { enabled: true, message, estimatedEnd } });
  await comeBack(page);
  await expect(page.getByText('New roof tiles')).toBeVisible();
  await expect(page.getByText('Expected back around')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await server.set('status', {});
  await page.getByRole('button', { name: 'Check again' }).click();

  await expect(page.getByText('New roof tiles')).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await expect(seen(page).getByRole('heading', { level: 1 })).toContainText('Dictionary');
});

test('asks for an update where the server wants a newer build', async ({ page, server }) => {
  await server.set('config', {
    'mobile.minSupportedVersion': '9.0.0',
    'mobile.updateUrl': 'https://example.org/new',
  });
  await page.goto('/');
  await expect(page.getByText('Needs version 9.0.0 or newer')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Download the latest version' })).toBeVisible();
});

test('never leads to a script instead of a download', async ({ page, server }) => {
  await server.set('config', {
    'mobile.minSupportedVersion': 1_000_000,
    'mobile.updateUrl': 'javascript://host/%0aalert(1)',
  });
  await page.goto('/');
  await expect(page.getByText('Needs build 1000000 or newer')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Download' })).toBeHidden();
});

test.describe('whatever the server says', () => {
  for (const [name, config, status] of [
    ['lists', [], []],
    [
      'other types',
      { 'mobile.enabled': 'no', 'client.mascot.fxMaxParticles': '7' },
      { banners: 5 },
    ],
    ['nothing useful', { x: null }, { maintenance: 'yes', serverTime: 12 }],
  ] as const) {
    test(`stays open with ${name}`, async ({ page, server }) => {
      const answer = (path: string, data: unknown) =>
        server.set('faults', { path, status: 200, body: { ok: true, data } });
      await answer('/api/system/client-config', config);
      await answer('/api/system/status', status);
      const failures: string[] = [];
      page.on('pageerror', ({ message }) => failures.push(message));
      await page.goto('/');
      await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
      await expect
        .poll(async () => (await server.received('/api/system/')).length)
        .toBeGreaterThanOrEqual(2);
      expect(failures).toEqual([]);
    });
  }
});
