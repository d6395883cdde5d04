import { expect, keptOnDevice, seen, test } from './fixtures';

test('starts and works without a connection', async ({ page, context }) => {
  await page.goto('/');
  await keptOnDevice(page);
  await context.setOffline(true);
  await page.goto('/help/faq');
  await expect(seen(page).getByRole('heading', { level: 1 })).toHaveText('Questions and answers');
  await page.getByRole('button', { name: 'Kana' }).click();
  await expect(page).toHaveURL('/kana');
});

test('closes for maintenance over a live page, and opens again', async ({ page, server }) => {
  const message = { en: 'New roof tiles', id: 'Genteng baru' };
  await page.goto('/dictionary');
  await server.set('status', { maintenance: { enabled: true, message } });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByText('New roof tiles')).toBeVisible();
  await expect(page.locator('[inert]').getByRole('navigation', { name: 'Main' })).toBeAttached();
  await server.set('status', {});
  await page.getByRole('button', { name: 'Check again' }).click();
  await expect(page.getByText('New roof tiles')).toBeHidden();
  await expect(seen(page).getByRole('heading', { level: 1 })).toHaveText('Dictionary');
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
      await server.set('faults', {
        path: '/api/system/client-config',
        status: 200,
        body: { ok: true, data: config },
      });
      await server.set('faults', {
        path: '/api/system/status',
        status: 200,
        body: { ok: true, data: status },
      });
      await page.goto('/');
      await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
    });
  }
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
