import type { Page } from '@playwright/test';

import { expect, seen, sendPassword, test } from './fixtures';

const title = (page: Page) => seen(page).getByRole('heading', { level: 1 });

test('back presses go to what is seen: the gate, the first questions, a sheet, a page', async ({
  page,
  server,
}) => {
  await page.goto('/learn/grammar');
  await sendPassword(page, 'budi@velunkora.test');
  const wishes = page.getByRole('heading', { name: 'What brings you here?' });
  const levels = page.getByRole('heading', { name: 'Where should we start?' });
  await expect(wishes).toBeFocused();
  await page.getByRole('button', { name: 'Learn casually' }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(levels).toBeVisible();

  await server.set('status', { maintenance: { enabled: true } });
  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));
  await page.evaluate(comeBack);
  const gate = page.getByRole('dialog', { name: 'Closed' });
  await expect(gate).toBeVisible();
  await page.goBack();
  await expect(gate).toBeVisible();
  await server.set('status', {});
  await gate.getByRole('button', { name: 'Check again' }).click();
  await expect(gate).toBeHidden();

  await expect(levels).toBeVisible();
  await page.goBack();
  await expect(wishes).toBeVisible();
  await page.goBack();
  await expect(wishes).toBeVisible();
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(wishes).toBeHidden();

  await expect(page).toHaveURL('/learn/grammar');
  await page.getByRole('button', { name: 'More' }).click();
  const sheet = page.getByRole('dialog', { name: 'All sections' });
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(page).toHaveURL('/learn/grammar');
  await page.goBack();
  await expect(page).toHaveURL('/learn');
  await expect(title(page)).toBeVisible();
});
