import type { Page } from '@playwright/test';

import { expect, keptOnDevice, seen, sendPassword, signIn, test } from './fixtures';

const tile = (page: Page, name: string) =>
  seen(page).getByRole('button', { name: new RegExp(`^${name}`) });

test('a guest sees what this is, begins a lesson, and goes on with it as a learner', async ({
  page,
}) => {
  await page.goto('/');
  await expect(seen(page).getByRole('heading', { level: 1 })).toHaveText(
    'Learn Japanese without losing what you learned',
  );
  await page.getByRole('button', { name: 'Structured Lessons' }).click();
  await expect(page).toHaveURL(/\/learn$/);
  await page.goto('/learn');
  await page.getByRole('button', { name: 'Skip' }).click(); // the tour of the path
  await page.getByRole('button', { name: /^Five vowels/ }).click();
  await page.getByRole('button', { name: 'Start', exact: true }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.goto('/');
  await page.getByRole('button', { name: 'Continue lesson' }).click();
  await expect(page).toHaveURL(/\/learn\/lesson\//);

  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in with email' }).click();
  await sendPassword(page, 'budi@velunkora.test');
  await page.getByRole('button', { name: 'Skip' }).click();
  const tour = page.getByRole('dialog', { name: /^Step 1 of/ });
  await expect(tour.getByText('Welcome to Velunkora')).toBeVisible();
  await tour.getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByText('Welcome back, Budi')).toBeVisible();
  await page.getByRole('button', { name: /Resume/ }).click();
  await expect(page.getByText('Picking up at step 2')).toBeVisible();
});

test('a day begins at home, and a review there changes what home tells', async ({
  page,
  context,
}) => {
  await signIn(page);
  const reviews = tile(page, 'Reviews due');
  const dueBefore = Number(/\d+/.exec(await reviews.innerText())?.[0]);
  await expect(page.getByText(/^Study today to keep your \d+-day streak$/)).toBeVisible();
  await reviews.click();
  await page.getByRole('button', { name: 'Review all decks' }).click();
  await expect(page.getByRole('heading', { name: /^0 of / })).toBeVisible();
  await page.keyboard.press('Space');
  await page.getByRole('button', { name: /^Easy/ }).click();
  await expect(page.getByRole('heading', { name: /^1 of / })).toBeVisible();
  await page.getByRole('button', { name: 'End session' }).click();
  await page.getByRole('button', { name: 'Leave' }).click();

  await page.getByRole('button', { name: 'Home', exact: true }).click();
  await expect(reviews).toContainText(`${dueBefore - 1}`);
  await expect(page.getByText(/^Best: \d+ days$/)).toBeVisible();

  await keptOnDevice(page);
  await context.setOffline(true);
  await page.reload();
  await expect(reviews).toContainText(`${dueBefore - 1}`);
  await expect(page.getByText("You're offline. This is what last loaded.")).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText("You're offline. This is what last loaded.")).toBeHidden();
});

test('what the server tells moves nothing that this device has shown', async ({ page, server }) => {
  await signIn(page);
  await expect(tile(page, 'Reviews due')).toBeVisible();
  await server.set('faults', { path: '/api/user/home', delay: 2000 });
  const told = page.waitForResponse((response) => response.url().endsWith('/api/user/home'));
  await page.reload();
  const today = seen(page).getByRole('heading', { name: 'Today' });
  await expect(today).toBeVisible();
  const before = await today.boundingBox();
  await told;
  await expect(today).toBeVisible();
  expect(await today.boundingBox()).toEqual(before);
});
