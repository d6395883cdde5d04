/*
 * Starts a first review as a learner who has not yet seen its tour, walks through the two steps
 * and then grades a card to show that the review goes on beneath.
 */
import { expect, sendPassword, test } from './fixtures';

test('the first review explains itself, and only the first', async ({ page, server }) => {
  const onboardedAt = '2026-01-01T00:00:00.000Z';
  // Only the welcome is marked as done, so the tour of the review is still to come.
  const settings = { onboardedAt, completedTours: { welcome: onboardedAt } };
  await server.set('learner', { email: 'budi@velunkora.test', settings });
  await page.goto('/auth/login');
  await sendPassword(page, 'budi@velunkora.test');
  await page.getByRole('button', { name: /^Reviews due/ }).click();
  await page.getByRole('button', { name: 'Review all decks' }).click();
  await page
    .getByRole('dialog', { name: 'Step 1 of 2' })
    .getByRole('button', { name: 'Next' })
    .click();
  const last = page.getByRole('dialog', { name: 'Step 2 of 2' });
  await expect(last.getByText('Grade by what you remembered')).toBeVisible();
  await last.getByRole('button', { name: 'Got it' }).click();
  await expect(last).toBeHidden();
  // Exactly one report of the finished tour may reach the server; it is polled because it is sent
  // in the background.
  await expect.poll(() => server.received('/api/user/tours/flashcard/complete')).toHaveLength(1);
  // The key must reach the card, so the dialog has to be gone first.
  await page.keyboard.press('Space');
  await page.getByRole('button', { name: /^Good/ }).click();
  await expect(page.getByRole('heading', { name: /^1 of / })).toBeVisible();
});
