import type { Page } from '@playwright/test';

import { expect, keptOnDevice, seen, signIn, test, type Server } from './fixtures';

const push = '/api/sync/push';

/** Turns the card over and calls it remembered. */
async function remember(page: Page): Promise<void> {
  await page.keyboard.press('Space');
  await page.getByRole('button', { name: /^Good/ }).click();
}

const progressOf = (page: Page) => seen(page).getByRole('heading', { name: / of / });

async function startWords(page: Page): Promise<void> {
  await signIn(page);
  await page.goto('/flashcard?deck=words');
  await expect(progressOf(page)).toHaveText(/^0 of /);
}

/** The reviews that have reached the server, however often they were sent. */
async function reviewsAt(server: Server): Promise<number> {
  const batches = await server.received(push);
  const ids = batches.flatMap(({ body }) =>
    (body as { entries: { clientMutationId: string }[] }).entries.map(
      (one) => one.clientMutationId,
    ),
  );
  return new Set(ids).size;
}

test('a day of study begins online and goes on in a tunnel', async ({ page, context, server }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Review now' }).click();
  await expect(progressOf(page)).toHaveText(/^0 of /);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);
  await expect.poll(() => reviewsAt(server)).toBe(1);

  await keptOnDevice(page);
  await context.setOffline(true);
  await page.reload();
  await expect(progressOf(page)).toHaveText(/^0 of /);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);
  await remember(page);
  await expect(page.getByText('2 reviews are waiting for a connection')).toBeVisible();
  await page.getByRole('button', { name: 'End session' }).click();
  await page.getByRole('button', { name: 'Leave' }).click();
  await expect(page.getByRole('heading', { name: 'Flashcards' })).toBeVisible();
  expect(await reviewsAt(server)).toBe(1);

  await context.setOffline(false);
  await expect.poll(() => reviewsAt(server)).toBe(3);
});

test.describe('a grade is taken back', () => {
  const undo = async (page: Page) => {
    await page.getByRole('button', { name: 'Undo' }).click();
    await expect(page.getByText('Review undone. That card is back.')).toBeVisible();
    await expect(progressOf(page)).toHaveText(/^0 of /);
  };

  test('before it was sent', async ({ page, context, server }) => {
    await startWords(page);
    await context.setOffline(true);
    await remember(page);
    await undo(page);
    await context.setOffline(false);
    await remember(page);
    await expect.poll(() => reviewsAt(server)).toBe(1);
    expect(await server.received('/api/flashcard/undo')).toEqual([]);
  });

  test('while it is being sent', async ({ page, server }) => {
    await startWords(page);
    await server.set('faults', { path: push, delay: 700 });
    await remember(page);
    await expect(progressOf(page)).toHaveText(/^1 of /);
    await undo(page);
    expect(await server.received('/api/flashcard/undo')).toHaveLength(1);
  });

  test('after the server has refused it', async ({ page, server }) => {
    await startWords(page);
    await page.route(`**${push}`, async (route) => {
      const { entries } = route.request().postDataJSON() as { entries: object[] };
      const results = entries.map((entry) => ({
        ...entry,
        status: 'rejected',
        error: 'CARD_NOT_FOUND',
      }));
      const data = { results, serverTime: new Date().toISOString() };
      await route.fulfill({ json: { ok: true, data } });
    });
    await remember(page);
    await expect(page.getByText("1 review wasn't accepted")).toBeVisible();
    await undo(page);
    expect(await server.received('/api/flashcard/undo')).toEqual([]);
  });
});

test('what is studied on one device is done on the other', async ({ page, browser, world }) => {
  const due = (one: Page) => one.getByRole('region', { name: 'Kana' }).getByText(/\d+ due/);
  const context = await browser.newContext({ extraHTTPHeaders: { 'x-world': world } });
  const other = await context.newPage();
  await signIn(other);
  await other.goto('/kana');
  const before = Number.parseInt(await due(other).innerText(), 10);

  await signIn(page);
  await page.goto('/kana');
  await page.getByRole('button', { name: 'Review all decks' }).click();
  await expect(progressOf(page)).toHaveText(/^0 of /);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);

  await expect(async () => {
    await other.reload();
    await expect(due(other)).toHaveText(`${before - 1} due`, { timeout: 2000 });
  }).toPass();
  await context.close();
});
