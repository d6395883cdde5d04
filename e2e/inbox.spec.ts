import type { Page } from '@playwright/test';

import { expect, holdTime, seen, signIn, tell, test } from './fixtures';

const bell = (page: Page) => seen(page).getByRole('button', { name: /^Notifications/ });
const row = (page: Page, title: string) =>
  seen(page).getByRole('listitem').filter({ hasText: title });

test('two devices read one inbox, and both know what is left', async ({
  browser,
  page,
  server,
  world,
}) => {
  test.slow();
  await tell(server, 'Nadia wants to be friends', '/friends');
  await tell(server, 'Rizky wants to be friends');
  await signIn(page);
  const context = await browser.newContext({ extraHTTPHeaders: { 'x-world': world } });
  const other = await context.newPage();
  await signIn(other);
  await expect(bell(other)).toHaveAccessibleName('Notifications, 3 unread');
  await bell(other).click();
  await expect(row(other, 'Rizky')).toContainText('Unread');

  await bell(page).click();
  await row(page, 'Nadia').getByRole('button').first().click();
  await expect(page).toHaveURL('/friends');
  await page.goBack();
  await bell(page).click();
  await expect(row(page, 'Nadia')).not.toContainText('Unread');
  await holdTime(page, async () => {
    await row(page, 'Rizky').hover();
    await row(page, 'Rizky').getByRole('button', { name: 'Delete notification' }).click();
    await expect(row(page, 'Rizky')).toHaveCount(0);
    await page.getByRole('button', { name: 'Undo' }).click();
    await expect(row(page, 'Rizky')).toBeVisible();
  });

  // The other device has not heard of it yet, and reads the same ones.
  await holdTime(other, async () => {
    await seen(other).getByRole('button', { name: 'Mark all read' }).click();
    await expect(other.getByText('Marked 2 notifications as read')).toBeVisible();
  });
  await other.reload();
  await expect(row(other, 'Nadia')).not.toContainText('Unread');
  await page.goto('/');
  await expect(bell(page)).toHaveAccessibleName('Notifications');
  await context.close();
});
