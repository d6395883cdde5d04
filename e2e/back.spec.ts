import type { BrowserContext, Page } from '@playwright/test';

import { expect, seen, sendPassword, signIn, test } from './fixtures';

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

/** A tab that holds as many pages of a website as Chromium keeps. */
async function tabFullOf(website: string, context: BrowserContext): Promise<Page> {
  await context.route(`${website}/**`, (route) =>
    route.fulfill({ contentType: 'text/html', body: '<button>Next</button>' }),
  );
  const page = await context.newPage();
  await page.goto(website);
  await page.getByRole('button').tap();
  await page.evaluate(() => {
    for (let read = 0; read < 50; read++) history.pushState(null, '', `/${read}`);
  });
  return page;
}

test.describe('on a phone', () => {
  test.use({ isMobile: true, hasTouch: true });

  test('home and back lead through the application, however much was read in the tab before', async ({
    page: first,
    context,
  }) => {
    await signIn(first);
    const website = 'https://news.test';
    let page = first;
    const press = (name: string | RegExp) => page.getByRole('button', { name }).tap();
    for (const place of ['/juku/join/ABC', '/settings/privacy', '/play/versus']) {
      await page.close();
      page = await tabFullOf(website, context);
      await page.goto(place);
      await press(/^Home$/);
      await expect(page).toHaveURL('/');
    }
    await press('More');
    await press('Help & guide');
    await press('Getting started');
    for (const path of ['/help/getting-started', '/help', '/']) {
      await expect(page).toHaveURL(path);
      await page.goBack();
    }
    await expect(page).toHaveURL(`${website}/49`);
  });
});
