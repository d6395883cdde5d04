import { existsSync, readFileSync } from 'node:fs';

import type { Locator } from '@playwright/test';

import { oldestChromium } from '../scripts/chromium.mjs';
import { expect, holdTime, seen, signIn, test } from './fixtures';

/** The oldest that README promises. */
const oldest = Number(/Chromium (\d+)/.exec(readFileSync('README.md', 'utf8'))?.[1]);

test('the oldest engine runs the application, with its menus and notices', async ({
  playwright,
}) => {
  test.skip(!existsSync(oldestChromium), 'needs that engine, which npm test installs');
  const browser = await playwright.chromium.launch({ executablePath: oldestChromium });
  expect(parseInt(browser.version(), 10)).toBe(oldest);
  const page = await browser.newPage();
  await signIn(page);
  const resume = seen(page).getByRole('button', { name: /Resume$/ });
  const width = async (of: Locator) => (await of.boundingBox())?.width;
  expect(await width(resume.getByText('Resume'))).toBe(await width(resume)); // else it is a stump
  await page.goto('/collection');
  await seen(page).getByRole('button', { name: 'Card actions' }).first().click();
  await page.getByRole('menuitem', { name: 'Pause card' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Pause card' }).click();
  await holdTime(page, async () => {
    await page.getByRole('button', { name: 'Undo' }).click();
    await expect(page.getByText('is back in reviews')).toBeVisible();
  });
  await browser.close();
});

const old = `Chrome/${oldest - 1}.0.0.0 Mobile`;
const update = 'Update it, then open this page again.';

for (const [place, userAgent, asThere, advice] of [
  ['a browser', old, {}, update],
  ['Safari', 'Version/16.3 Safari/604.1', { HTMLScriptElement: {} }, update],
  ['the application for phones', old, { phone: {} }, 'Update it and Chrome in the Play Store'],
] as const) {
  test(`an older engine says what to update in ${place}`, async ({ browser }) => {
    const page = await browser.newPage({ userAgent });
    await page.addInitScript((there) => void Object.assign(globalThis, there), asThere);
    await page.goto('/');
    await expect(page.getByText(advice)).toBeVisible();
  });
}
