import type { Page } from '@playwright/test';

import { expect, holdTime, keptOnDevice, seen, signIn, test } from './fixtures';

const field = (page: Page) => seen(page).getByRole('searchbox');
const words = (page: Page) => seen(page).getByRole('article');

test('a search stays as it was while its words are looked at', async ({ page }) => {
  await page.goto('/dictionary');
  await field(page).fill('食');
  await seen(page).getByRole('button', { name: 'Load more' }).click();
  const word = words(page).nth(25);
  const open = word.getByRole('button', { name: /^Open / });
  await open.hover();
  const text = await word.innerText();
  const topOf = async () => (await word.boundingBox())?.y ?? 0;
  let top = await topOf();
  const rests = async () => {
    const before = top;
    await page.waitForTimeout(300);
    top = await topOf();
    return top === before;
  };
  await expect.poll(rests).toBe(true);
  await open.click();
  await expect(seen(page).getByRole('heading', { name: 'Meanings' })).toBeVisible();
  await page.goBack();
  await expect(field(page)).toHaveValue('食');
  expect(await word.innerText()).toBe(text);
  // The rows enter with a small movement, so not to the pixel.
  await expect.poll(async () => Math.abs((await topOf()) - top)).toBeLessThan(24);
});

test('who opens the dictionary after a link to a search finds it empty', async ({ page }) => {
  await page.goto('/dictionary?q=neko');
  await expect(words(page).first()).toBeVisible();
  await page.getByRole('navigation').getByText('More').click();
  await page.getByText('Dictionary', { exact: true }).click();
  await expect(seen(page).getByText('Type a word to start searching')).toBeVisible();
  await expect(field(page)).toHaveValue('');
});

test('a word that was looked up opens without a connection, with its age', async ({
  page,
  context,
}) => {
  const meaning = seen(page).getByRole('listitem').first();
  await page.goto('/dictionary?q=neko');
  await words(page).getByRole('button', { name: 'Open 猫', exact: true }).click();
  await expect(meaning).toContainText('cat');
  await keptOnDevice(page);
  await expect(meaning).toContainText('cat');
  await context.setOffline(true);
  await page.reload();
  await expect(seen(page).getByText(/This was loaded on/)).toBeVisible();
  await expect(meaning).toContainText('cat');
});

test('a word collected without a connection is sent when there is one', async ({
  page,
  context,
  server,
}) => {
  await signIn(page);
  await keptOnDevice(page);
  await page.goto('/dictionary?q=憂鬱');
  const collect = words(page).getByRole('button', { name: 'Add to collection' });
  await expect(collect).toBeVisible();
  await context.setOffline(true);
  await holdTime(page, async () => {
    await collect.click();
    await expect(page.getByText('Saved on this device.')).toBeVisible();
  });
  const isCollected = words(page).getByRole('button', { name: 'In your collection' });
  await expect(isCollected).toBeVisible();
  await page.reload();
  await expect(isCollected).toBeVisible();
  // The device may have fetched the page of the collection ahead.
  const sent = async () =>
    (await server.received('/api/collection')).filter(({ method }) => method === 'POST');
  expect(await sent()).toEqual([]);
  await context.setOffline(false);
  await expect.poll(sent).toHaveLength(1);
  await page.reload();
  await expect(isCollected).toBeVisible();
});

test('a word that is pressed in a long text shows what it means beside it', async ({ page }) => {
  const text = '猫が魚を食べます。'.repeat(40);
  await page.goto(`/share?text=${encodeURIComponent(text)}`);
  const sheet = page.getByRole('dialog', { name: 'Look up in Velunkora' });
  await sheet.getByRole('button', { name: '魚' }).first().click();
  await expect(sheet.getByText('fish')).toBeInViewport({ ratio: 1 });
});
