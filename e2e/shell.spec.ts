import type { Page } from '@playwright/test';

import { seed } from '../server/shared/learners';
import { expect, keptOnDevice, seen, sendPassword, test } from './fixtures';

const title = (page: Page) => seen(page).getByRole('heading', { level: 1 });
const bar = (page: Page) => page.getByRole('navigation', { name: 'Main' });
const tab = (page: Page, name: string) => bar(page).getByRole('button', { name });

test('a guest walks through the tabs, and each stays as it was left', async ({ page }) => {
  await page.goto('/help/faq');
  await expect(title(page)).toContainText('FAQ');
  await tab(page, 'Kana').click();
  await expect(page).toHaveURL('/kana');
  await expect(tab(page, 'Kana')).toHaveAttribute('aria-current', 'page');
  await tab(page, 'Home').click();
  await expect(page).toHaveURL('/help/faq');
  await tab(page, 'Home').click();
  await expect(page).toHaveURL('/');
  await tab(page, 'Kana').click();
  await expect(page).toHaveURL('/kana');
  await page.goBack();
  await expect(page).toHaveURL('/');
});

test('a link stands on its parents, and the back button goes down to them', async ({ page }) => {
  await page.goto('/help/getting-started/what-is-velunkora');
  await title(page).click(); // the browser counts back presses only after a touch
  for (const [path, name] of [
    ['/help/getting-started', 'Getting started'],
    ['/help', 'Help'],
  ] as const) {
    await page.goBack();
    await expect(page).toHaveURL(path);
    await expect(title(page)).toContainText(name);
  }
  // A guest is shown around there, and the tour takes its history entry with it.
  await page.getByRole('dialog').getByRole('button', { name: 'Skip' }).click();
  const position = () => page.evaluate(() => (history.state as { position: number }).position);
  await expect.poll(position).toBe(1);
  await page.goBack();
  await expect(page).toHaveURL('/');
});

test('a guest signs in for what needs an account, and lands there', async ({ page }) => {
  await page.goto('/juku/join/ABC?from=mail');
  await expect(page).toHaveURL('/auth/login');
  await expect(bar(page)).toBeHidden();
  await sendPassword(page, seed.email);
  await expect(page).toHaveURL('/juku/join/ABC');
  await expect(title(page)).toHaveText('Join');
  await expect(bar(page).getByRole('button')).toHaveText([
    'Home',
    'Learn',
    'Review',
    'Play',
    'More',
  ]);
});

test('who only looks at the sign-in page goes back to where they were', async ({ page }) => {
  await page.goto('/kana');
  await seen(page).getByRole('button', { name: 'Sign in' }).click();
  await expect(page).toHaveURL('/auth/login');
  await expect(bar(page)).toBeHidden();
  await page.goBack();
  await expect(page).toHaveURL('/kana');
  await expect(bar(page)).toBeVisible();
});

test('a session asks before it is left, once for each press', async ({ page }) => {
  await page.goto('/speak/practice');
  await expect(bar(page)).toBeHidden();
  await seen(page).click({ position: { x: 8, y: 8 } });
  const question = page.getByRole('dialog', { name: 'Leave this session?' });
  for (const _ of [1, 2]) {
    await page.goBack();
    await question.getByRole('button', { name: 'Keep going' }).click();
    await expect(question).toBeHidden();
    await expect(page).toHaveURL('/speak/practice');
  }
  await page.goBack();
  await question.getByRole('button', { name: 'Leave' }).click();
  await expect(page).toHaveURL('/speak');
});

test('all sections open from the bar, close by back and lead on', async ({ page }) => {
  await page.goto('/');
  const more = page.getByRole('button', { name: 'More' });
  const sheet = page.getByRole('dialog', { name: 'All sections' });
  await more.focus();
  await more.evaluate(async (button: HTMLElement) => {
    button.click();
    await Promise.resolve(); // twice, before the sheet can cover the bar
    button.click();
  });
  await expect(sheet).toHaveCount(1);
  await expect(sheet.getByRole('button', { name: 'Settings' })).toBeHidden(); // for learners only
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(more).toBeFocused();
  await more.click();
  await expect(sheet).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await more.click();
  await sheet.getByRole('button', { name: 'Dictionary' }).click();
  await expect(page).toHaveURL('/dictionary');
  await expect(sheet).toBeHidden();
  await expect(title(page)).toBeFocused(); // a screen reader goes on there
});

test('all sections reach down to the bar, also above the three buttons of a phone', async ({
  page,
  context,
}) => {
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 48 } });
  await page.goto('/');
  await tab(page, 'More').click();
  const sheet = page.getByRole('dialog', { name: 'All sections' });
  const edgeOf = (name: string, edge: 'top' | 'bottom') =>
    sheet
      .getByRole('navigation', { name })
      .evaluate((part, side) => part.getBoundingClientRect()[side], edge);
  await expect
    .poll(async () => (await edgeOf('Main', 'top')) - (await edgeOf('All sections', 'bottom')))
    .toBe(0);
});

test('with all sections open, one press on another tab leads there, the last of two', async ({
  page,
}) => {
  await page.goto('/');
  const kana = await tab(page, 'Kana').boundingBox();
  const learn = await tab(page, 'Learn').boundingBox();
  const sheet = page.getByRole('dialog', { name: 'All sections' });
  await tab(page, 'More').click();
  await expect(sheet).toBeVisible();
  for (const place of [kana, learn]) {
    await page.mouse.click((place?.x ?? 0) + 30, (place?.y ?? 0) + 30);
  }
  await expect(page).toHaveURL('/learn');
  await expect(sheet).toBeHidden();
});

test('Play has a menu and colours of its own, and wide screens a rail', async ({ page }) => {
  await page.setViewportSize({ width: 700, height: 800 });
  await page.goto('/play/calibration');
  const menu = page.getByRole('navigation', { name: 'Play menu' });
  const versus = menu.getByRole('button', { name: 'Versus' });
  await expect(versus).toHaveAttribute('aria-current', 'page');
  expect((await menu.boundingBox())?.width).toBeLessThan(100);
  const systemBars = page.locator('meta[name="theme-color"]');
  const pink = (await systemBars.getAttribute('content')) ?? '';
  await menu.getByRole('button', { name: 'Home' }).click();
  await expect(bar(page)).toBeVisible();
  await expect(systemBars).not.toHaveAttribute('content', pink);
});

test('an unknown place says so and leads home', async ({ page, baseURL }) => {
  for (const path of ['/help/a/b/c', `${baseURL}//nowhere`]) {
    await page.goto(path);
    await expect(page.getByRole('heading', { name: 'Page Not Found' })).toBeVisible();
  }
  await page.getByRole('button', { name: 'Home' }).click();
  await expect(page).toHaveURL('/');
});

test('a page whose code does not arrive can be asked for again', async ({ page }) => {
  await page.goto('/auth/login');
  await page.route('**/forgot-password-screen-*.js', (route) => route.abort());
  await page.getByRole('button', { name: 'Forgot password?' }).click();
  await expect(page.getByText('It could not be loaded.')).toBeVisible();
  await page.unroute('**/forgot-password-screen-*.js');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(title(page)).toHaveText('Forgot password');
});

test.describe('on an Indonesian phone', () => {
  test.use({ locale: 'id-ID' });
  test('speaks Indonesian', async ({ page }) => {
    await page.goto('/');
    const names = ['Beranda', 'Belajar', 'Kana', 'Bermain', 'Lainnya'];
    const navigation = page.getByRole('navigation', { name: 'Utama' });
    await expect(navigation.getByRole('button')).toHaveText(names);
    await expect(page.locator('html')).toHaveAttribute('lang', 'id');
  });
});

test('beside the keyboard of a phone stands what is pressed next, and not the navigation', async ({
  page,
}) => {
  const [width, whole, aboveKeyboard] = [400, 860, 480];
  await page.setViewportSize({ width, height: whole });
  await page.goto('/dictionary');
  await seen(page).getByRole('searchbox').click();
  await expect(bar(page)).toBeVisible();
  await page.setViewportSize({ width, height: aboveKeyboard });
  await expect(bar(page)).toBeHidden();
  await page.setViewportSize({ width, height: whole });
  await expect(bar(page)).toBeVisible();
  await page.setViewportSize({ width, height: aboveKeyboard });
  await expect(bar(page)).toBeHidden();
  await seen(page).getByRole('searchbox').blur(); // it was no keyboard: the window stays low
  await expect(bar(page)).toBeVisible();

  await page.setViewportSize({ width, height: whole });
  await page.goto('/translate/nice-to-meet-you');
  await seen(page).getByRole('textbox').fill('はじめまして');
  await page.setViewportSize({ width, height: aboveKeyboard });
  const action = seen(page).getByRole('contentinfo');
  await expect(action.getByRole('button', { name: 'Check' })).toBeInViewport();
  await action.getByRole('button', { name: 'Show source text' }).click();
  await expect(action.getByRole('button', { name: 'Hide source text' })).toBeVisible();
});

test('who closes the page takes nothing along that it had to tell', async ({ page, server }) => {
  await page.goto('/quiz');
  await keptOnDevice(page);
  await seen(page).getByRole('button', { name: 'Start quiz' }).click();
  await expect(seen(page).getByRole('heading', { name: /^1 of / })).toBeVisible();
  await page.evaluate(() => reportError(new Error('A fault of the last moment')));
  await page.close();
  const told = async () =>
    (await server.received('/api/telemetry')).map(({ path }) => path).toSorted();
  await expect.poll(told).toEqual(['/api/telemetry/errors', '/api/telemetry/events']);
});
