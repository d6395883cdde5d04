import type { Page } from '@playwright/test';

import { expect, keptOnDevice, seen, signIn, test } from './fixtures';

const cards = (page: Page) => seen(page).getByRole('article');

/** What a card says when it is read aloud begins with its word. */
async function wordOf(page: Page): Promise<string> {
  const open = cards(page)
    .first()
    .getByRole('button', { name: /^Open / });
  return (await open.textContent())?.replace('Open ', '') ?? '';
}

async function pauseFirst(page: Page): Promise<void> {
  await cards(page).first().getByRole('button', { name: 'Card actions' }).click();
  await page.getByRole('menuitem', { name: 'Pause card' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Pause card' }).click();
  await expect(cards(page).first().getByText('Paused')).toBeVisible();
}

async function filter(page: Page, choices: { readonly [group: string]: string }): Promise<void> {
  await seen(page).getByRole('button', { name: 'Filters' }).click();
  for (const [group, name] of Object.entries(choices)) {
    await page.getByRole('group', { name: group }).getByRole('button', { name }).click();
  }
  await page.getByRole('button', { name: 'Show results' }).click();
}

test('a word collected without a connection is the next card once there is one', async ({
  page,
  context,
  server,
}) => {
  test.slow(); // it opens the application anew for each of its steps
  await signIn(page);
  await keptOnDevice(page);
  await page.goto('/collection');
  await expect(cards(page)).toHaveCount(30);
  await filter(page, { Stage: 'Young', Sort: 'Due' });
  await expect(cards(page).getByText('New', { exact: true })).toHaveCount(0);
  const word = await wordOf(page);
  await pauseFirst(page);
  await server.hasReceived('DELETE', '/api/collection'); // until then the word is in the collection

  await page.goto(`/share?text=${encodeURIComponent(word)}`);
  const sheet = page.getByRole('dialog', { name: 'Look up in Velunkora' });
  await expect(sheet.getByText('1 word found')).toBeVisible();
  await context.setOffline(true);
  await sheet.getByRole('button', { name: 'Add to collection' }).click();
  await expect(sheet.getByRole('button', { name: 'In your collection' })).toBeDisabled();
  await page.keyboard.press('Escape');

  await context.setOffline(false);
  const sent = async () =>
    (await server.received('/api/collection')).filter(({ method }) => method === 'POST');
  await expect.poll(sent).toHaveLength(1);
  const [wordId] = (await sent()).map(({ body }) => (body as { wordId: number }).wordId);
  await page.goto(`/flashcard?lead=word:${wordId}:jp_to_en`);
  await expect(seen(page).locator('[data-place=top]')).toContainText(word);
});

test('a paused card is found among the paused ones, and taken back', async ({ page }) => {
  await signIn(page);
  await page.goto('/collection');
  await expect(cards(page)).toHaveCount(30);
  const word = await wordOf(page);
  await cards(page).first().getByRole('button', { name: 'Card actions' }).press('Enter');
  await page.goBack(); // closes the menu, not the page
  await expect(page.getByRole('menuitem')).toBeHidden();
  await pauseFirst(page);
  await filter(page, { Status: 'Paused' });
  await expect(cards(page)).toHaveCount(1);
  expect(await wordOf(page)).toBe(word);
  await expect(seen(page).getByRole('button', { name: 'Filters, one on' })).toBeVisible();
  await page.getByRole('button', { name: 'Undo' }).click();
  await expect(seen(page).getByText('No cards match your filters')).toBeVisible();
});

test('when the line is cut on the way down, the cards stay, and the rest comes with it', async ({
  page,
  context,
}) => {
  await signIn(page);
  await page.goto('/collection');
  await expect(cards(page)).toHaveCount(30);
  await context.setOffline(true);
  await page.mouse.move(200, 500);
  const again = seen(page).getByRole('button', { name: 'Try again' });
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(again).toBeInViewport({ timeout: 500 });
  }).toPass();
  await expect(cards(page).last()).toBeInViewport();
  await context.setOffline(false);
  await expect(again).toHaveCount(0);
  await expect(cards(page)).not.toHaveCount(30);
});

test('back from a kanji leads to its word, and from there to the collection', async ({ page }) => {
  await signIn(page);
  await page.goto('/collection');
  await cards(page)
    .first()
    .getByRole('button', { name: /^Open / })
    .click();
  const kanji = seen(page).locator('section', { hasText: 'Kanji in this word' });
  await kanji.getByRole('button').first().click();
  await expect(seen(page).getByText("On'yomi")).toBeVisible();
  await page.goBack();
  await expect(kanji).toBeVisible();
  await page.goBack();
  await expect(cards(page)).toHaveCount(30);
});
