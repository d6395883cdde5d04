import { readFile } from 'node:fs/promises';

import type { Page } from '@playwright/test';

import { seed } from '../server/shared/learners';
import { expect, holdTime, seen, sendPassword, signIn, test, type Server } from './fixtures';

const path = '/api/user/settings';
const row = (page: Page, name: string) => seen(page).locator(`[data-setting="${name}"]`);

async function choose(page: Page, name: string, option: string | RegExp): Promise<void> {
  await row(page, name).getByRole('button').click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: option }).click();
  await expect(sheet).toBeHidden();
}

const colorOf = (page: Page, name: string) =>
  page.evaluate(
    (color) => getComputedStyle(document.documentElement).getPropertyValue(color),
    `--${name}`,
  );

async function openSettings(page: Page): Promise<void> {
  await signIn(page);
  await page.goto('/settings');
  await expect(row(page, 'set-theme')).toBeVisible();
}

const refuse = (server: Server) =>
  server.set('faults', { path, method: 'PATCH', status: 409, body: { ok: false } });

test('a choice is seen at once, kept on the account, and there on the next device', async ({
  page,
  browser,
  world,
}) => {
  await openSettings(page);
  await choose(page, 'set-theme', 'Dark');
  await expect(page.locator('.theme').first()).toHaveAttribute('data-mode', 'dark');
  await expect(row(page, 'set-theme').getByRole('img', { name: 'Saved' })).toBeVisible();

  const other = await browser.newContext({ extraHTTPHeaders: { 'x-world': world } });
  const device = await other.newPage();
  await signIn(device);
  await expect(device.locator('.theme').first()).toHaveAttribute('data-mode', 'dark');
  await other.close();
});

test('a choice that is refused is put back, and one made without a connection waits; both say so', async ({
  page,
  server,
  context,
}) => {
  await openSettings(page);
  const jokes = row(page, 'set-mascot-memes');
  await refuse(server);
  await jokes.getByRole('switch').click();
  await expect(jokes).toContainText("Your account didn't take this change");
  await expect(jokes.getByRole('switch')).toBeChecked();

  await context.setOffline(true);
  await jokes.getByRole('switch').click();
  await expect(jokes).toContainText('Saved on this device.');
  await expect(jokes.getByRole('switch')).not.toBeChecked();

  await context.setOffline(false);
  await expect(jokes).not.toContainText('Saved on this device.');
  await expect(jokes.getByRole('img', { name: 'Saved' })).toBeVisible();
  await expect
    .poll(async () => (await server.received(path)).at(-1)?.body)
    .toMatchObject({ mascotMemesEnabled: false });
});

test('the look of every page follows the choices', async ({ page }) => {
  await openSettings(page);
  const accent = await colorOf(page, 'accent');
  await choose(page, 'set-color-theme', /^Sakura 桜/);
  const sakura = await colorOf(page, 'accent');
  await row(page, 'set-palette').getByRole('button').click();
  await page.getByRole('button', { name: 'Use this palette' }).click();
  await expect.poll(() => colorOf(page, 'accent')).not.toBe(sakura);
  await expect(page.getByRole('button', { name: 'Use this palette' })).toHaveCount(0);
  await row(page, 'set-palette').getByRole('button').click();
  await page.getByRole('button', { name: 'Back to preset' }).click();
  await expect.poll(() => colorOf(page, 'accent')).toBe(sakura);
  expect(sakura).not.toBe(accent);

  const ink = await colorOf(page, 'ink');
  await choose(page, 'set-contrast', /^High contrast/);
  await expect.poll(() => colorOf(page, 'ink')).not.toBe(ink);
  await choose(page, 'set-motion', /^Reduced/);
  await expect(page.locator('html')).toHaveAttribute('data-motion', 'reduced');
  await choose(page, 'set-copy-density', /^Lean/);
  await expect(seen(page).getByText('Your name, sign-in methods and region.')).toHaveCount(0);
  await choose(page, 'set-language', 'Bahasa Indonesia');
  await expect(seen(page).getByRole('heading', { name: 'Pengaturan' })).toBeVisible();
});

test('a setting is found by a word of it, and the search leads to it', async ({ page }) => {
  await openSettings(page);
  const search = seen(page).getByRole('searchbox');
  await search.fill(' VOLUME');
  await seen(page).getByRole('button', { name: 'Sound effects' }).click();
  await expect(search).toHaveValue('');
  await expect(row(page, 'set-sound').first()).toBeInViewport();
  await search.fill('gelap');
  await expect(seen(page).getByText('No settings match. Try another word.')).toBeVisible();
  await page.goto('/settings/privacy');
  await expect(row(page, 'set-profile-visibility')).toBeInViewport();
});

test('notices and privacy are kept on the account', async ({ page, server }) => {
  await openSettings(page);
  const friends = seen(page).getByRole('switch', { name: 'Friends' });
  await friends.click();
  await expect(friends).not.toBeChecked();
  await choose(page, 'set-friend-requests', /^Nobody/);
  await expect.poll(async () => (await server.received(path)).length).toBeGreaterThan(0);
  await expect(row(page, 'set-friend-requests').getByRole('img', { name: 'Saved' })).toBeVisible();
  await page.reload();
  await expect(friends).not.toBeChecked();
  await expect(row(page, 'set-friend-requests')).toContainText('Nobody');
});

test('a learner takes the data along, and begins anew', async ({ page }) => {
  await openSettings(page);
  const saving = page.waitForEvent('download');
  await row(page, 'set-data-export').getByRole('button', { name: 'Download' }).click();
  const file = await saving;
  expect(file.suggestedFilename()).toMatch(/^velunkora-\d{4}-\d\d-\d\d\.json$/);
  const data = JSON.parse(await readFile(await file.path(), 'utf8')) as { account: object };
  expect(data.account).toMatchObject({ email: seed.email });

  await row(page, 'set-reset-progress').getByRole('button').click();
  await page.getByRole('button', { name: 'Reset now' }).click();
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(row(page, 'set-learning-goal')).toContainText('Not set');
  await expect(row(page, 'set-tours')).toContainText('0 / ');
});

test('an account is deleted once its learner has typed the word', async ({ page }) => {
  await openSettings(page);
  await row(page, 'set-delete-account').getByRole('button').click();
  const sheet = page.getByRole('dialog');
  const yes = sheet.getByRole('button', { name: 'Delete now' });
  await expect(yes).toBeDisabled();
  await sheet.getByRole('textbox').fill(' delete ');
  await holdTime(page, async () => {
    await yes.click();
    await expect(page.getByText('Your account was deleted.')).toBeVisible();
  });
  await expect(page).toHaveURL(/\/$/);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('last_account');
  await page.goto('/auth/login');
  await sendPassword(page, seed.email);
  await expect(page.getByRole('alert')).toContainText("That email and password don't match.");
});
