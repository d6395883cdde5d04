import type { Page } from '@playwright/test';

import { expect, keptOnDevice, seen, signIn, test } from './fixtures';

const stats = '/api/flashcard/stats';

test('a learner looks at what has become of the reviews', async ({ page, server }) => {
  // Nothing is fetched ahead: the page itself meets the fault.
  await page.addInitScript(() => localStorage.setItem('velunkora_data_saver', 'true'));
  await page.goto('/flashcard/stats');
  await expect(page.getByText('Sign in to see your review statistics.')).toBeVisible();
  expect(await server.received(stats)).toEqual([]);

  await server.set('faults', { path: stats, status: 500 });
  await signIn(page);
  await keptOnDevice(page);
  await page.goto('/flashcard/stats');
  const shown = seen(page);
  await expect(shown.getByText("Couldn't load statistics.")).toBeVisible();
  await expect(shown.getByRole('heading', { name: "What's sticking" })).toBeVisible();
  await pullDown(page);
  await expect(shown.getByText(/^\d+ reviews across \d+ active days$/)).toBeVisible();

  await page.context().setOffline(true);
  await pullDown(page);
  const note = shown.getByText('This is what last loaded.');
  await expect(note).toBeVisible();
  await page.context().setOffline(false);
  await expect(note).toBeHidden();

  const weeks = shown.getByRole('button', { name: /^Week of/ });
  await expect(weeks).toHaveCount(13);
  await expect(weeks.last()).toHaveAttribute('aria-expanded', 'true');
  await weeks.nth(11).click();
  const days = shown.getByRole('button', { name: /reviews on/i });
  await expect(days).toHaveCount(7);
  await days.last().click();
  const name = await days.last().getAttribute('aria-label');
  await expect(shown.getByRole('paragraph').filter({ hasText: name ?? '' })).toBeVisible();

  const points = shown.getByRole('listitem').filter({ hasText: / of / });
  await expect(points).toHaveCount(30);
  await shown.getByRole('button', { name: 'Grammar' }).click();
  await expect(points).not.toHaveCount(30);

  await shown.getByRole('button', { name: 'Back to flashcards' }).click();
  await expect(page).toHaveURL(/\/flashcard$/);
});

async function pullDown(page: Page): Promise<void> {
  const title = seen(page).getByRole('heading', { name: 'Review statistics' });
  const touch = (type: string, clientY: number) =>
    title.dispatchEvent(type, { touches: [{ identifier: 1, clientX: 200, clientY }] });
  await touch('touchstart', 50);
  for (let y = 60; y <= 350; y += 10) await touch('touchmove', y);
  await touch('touchend', 350);
}
