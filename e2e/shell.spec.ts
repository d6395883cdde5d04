import { expect, seen, test } from './fixtures';

const title = (page: Parameters<typeof seen>[0]) => seen(page).getByRole('heading', { level: 1 });

test('a guest walks through the tabs, and each stays as it was left', async ({ page }) => {
  await page.goto('/help/faq');
  await expect(title(page)).toHaveText('Questions and answers');
  const bar = page.getByRole('navigation', { name: 'Main' });
  await bar.getByRole('button', { name: 'Kana' }).click();
  await expect(page).toHaveURL('/kana');
  await expect(bar.getByRole('button', { name: 'Kana' })).toHaveAttribute('aria-current', 'page');
  await bar.getByRole('button', { name: 'Home' }).click();
  await expect(page).toHaveURL('/help/faq');
  await bar.getByRole('button', { name: 'Home' }).click();
  await expect(page).toHaveURL('/');
});

test('a link stands on its parents, and the back button goes down to them', async ({ page }) => {
  await page.goto('/juku/join/ABC'); // needs an account
  await expect(page).toHaveURL('/auth/login');
  await page.goto('/help/kana/dakuten');
  await title(page).click(); // the browser counts back presses only after a touch
  for (const [path, name] of [
    ['/help/kana', 'Help'],
    ['/help', 'Help & guide'],
    ['/', 'Home'],
  ] as const) {
    await page.goBack();
    await expect(page).toHaveURL(path);
    await expect(title(page)).toHaveText(name);
  }
});

test('a session asks before it is left, once for each press', async ({ page }) => {
  await page.goto('/learn');
  await page.goto('/learn/lesson/first');
  await expect(page.getByRole('navigation', { name: 'Main' })).toBeHidden();
  await title(page).click();
  const question = page.getByRole('dialog', { name: 'Leave this session?' });
  for (const _ of [1, 2]) {
    await page.goBack();
    await question.getByRole('button', { name: 'Keep going' }).click();
    await expect(question).toBeHidden();
    await expect(page).toHaveURL('/learn/lesson/first');
  }
  await page.goBack();
  await question.getByRole('button', { name: 'Leave' }).click();
  await expect(page).toHaveURL('/learn');
});

test('all sections open from the bar, close by back and lead on', async ({ page }) => {
  await page.goto('/');
  const more = page.getByRole('button', { name: 'More' });
  const sheet = page.getByRole('dialog', { name: 'All sections' });
  await more.click();
  await expect(sheet.getByRole('button', { name: 'Settings' })).toBeHidden(); // for learners only
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(more).toBeFocused();
  await more.click();
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await more.click();
  await sheet.getByRole('button', { name: 'Dictionary' }).click();
  await expect(page).toHaveURL('/dictionary');
  await expect(sheet).toBeHidden();
});

test('Play has a menu of its own, and wide screens a rail', async ({ page }) => {
  await page.setViewportSize({ width: 700, height: 800 });
  await page.goto('/play/calibration');
  const menu = page.getByRole('navigation', { name: 'Play menu' });
  await expect(menu.getByRole('button', { name: 'Versus' })).toHaveAttribute(
    'aria-current',
    'page',
  );
  expect((await menu.boundingBox())?.width).toBeLessThan(100);
  await menu.getByRole('button', { name: 'Home' }).click();
  await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
});

test('an unknown place says so and leads home', async ({ page }) => {
  await page.goto('/settings/device/nowhere');
  await page.goto('/nowhere');
  await expect(page.getByRole('heading', { name: 'Page Not Found' })).toBeVisible();
  await page.getByRole('button', { name: 'Home' }).click();
  await expect(page).toHaveURL('/');
});

test.describe('on an Indonesian phone', () => {
  test.use({ locale: 'id-ID' });
  test('speaks Indonesian', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByRole('navigation', { name: 'Utama' })).toContainText('Beranda');
    await expect(page.locator('html')).toHaveAttribute('lang', 'id');
  });
});
