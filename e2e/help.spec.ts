import { expect, keptOnDevice, seen, test } from './fixtures';

/** Runs in the page: what is lower than its text. */
const squeezed = (rows: readonly Element[]) =>
  rows.filter((row) => row.scrollHeight > row.clientHeight + 1).map((row) => row.textContent);

test('help is read and searched without a connection', async ({ page, context }) => {
  test.slow(); // it first waits until everything is on the device
  await page.goto('/help/faq');
  await keptOnDevice(page);
  await context.setOffline(true);
  await seen(page).getByRole('button', { name: 'Search' }).click();
  const search = page.getByRole('dialog');
  await search.getByRole('searchbox').fill('kana');
  await expect(search.getByRole('button', { name: /^Kana practice/ })).toBeVisible();
  expect(await search.getByRole('button').evaluateAll(squeezed)).toEqual([]);
  await search.getByRole('searchbox').fill('flascard'); // with a letter missing
  await search
    .getByRole('button', { name: /Flashcards/ })
    .first()
    .click();
  await expect(seen(page).getByRole('heading', { level: 1, name: /Flashcard/ })).toBeVisible();

  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: 'About Velunkora' }).click();
  await seen(page).getByRole('button', { name: 'Open-source licenses' }).click();
  await seen(page)
    .getByRole('button', { name: /^react-dom/ })
    .click();
  await expect(page.getByRole('dialog').getByText('Permission is hereby granted')).toBeVisible();
});

test('a legal page leads to its sections, and back to where it was opened', async ({ page }) => {
  await page.goto('/about');
  await seen(page).getByRole('button', { name: 'Privacy Policy' }).click();
  const header = seen(page).getByRole('banner').first();
  await expect(header).toContainText('Privacy Policy');
  await header.getByRole('button', { name: 'Jump to a section' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Section 7, Your rights' }).click();
  await expect(header).toContainText('07  Your rights');
  await expect(seen(page).getByRole('heading', { name: 'Your rights' })).toBeInViewport();
  await seen(page)
    .getByRole('navigation', { name: 'In this document' })
    .getByRole('button', { name: 'Section 9, Changes and contact' })
    .click();
  await expect(header).toContainText('09  Changes and contact'); // although the page ends before it is at the top
  await header.getByRole('button', { name: 'Back' }).click();
  await expect(seen(page).getByRole('heading', { name: 'About Velunkora' })).toBeVisible();
});

test('the stages of the roadmap follow the finger, and the finger them', async ({ page }) => {
  await page.goto('/roadmap');
  const stop = (name: RegExp) => seen(page).getByRole('button', { name });
  await expect(stop(/^Being built, \d+ planned$/)).toHaveAttribute('aria-pressed', 'true');
  await stop(/^On the horizon/).click();
  await expect(stop(/^On the horizon/)).toHaveAttribute('aria-pressed', 'true');
  await expect(seen(page).getByRole('heading', { name: 'On the horizon' })).toBeInViewport();
  await seen(page).getByRole('heading', { name: 'Being built' }).scrollIntoViewIfNeeded();
  await expect(stop(/^Being built/)).toHaveAttribute('aria-pressed', 'true');
});
