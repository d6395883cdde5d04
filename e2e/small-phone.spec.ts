/*
 * Checks the layout under the hardest conditions: a 320 by 568 screen, Indonesian texts and system
 * text at double size, and then the same phone on its side. The hook before each test sets the
 * text scale and signs in, so the tests begin inside the app. `tornWords` measures the words on
 * the shown page and returns those that run over a line, so an empty list is a pass.
 */
import type { Page } from '@playwright/test';

import { seed, teacher } from '../server/shared/learners';
import { expect, seen, test } from './fixtures';

const upright = { width: 320, height: 568 };
const onItsSide = { width: 700, height: 330 };

// Indonesian has the longer words.
test.use({ locale: 'id-ID', viewport: upright, contextOptions: { reducedMotion: 'reduce' } });

test.beforeEach(async ({ page, context }) => {
  // DevTools sessions exist in Chromium alone, so these tests are bound to it. The scale is set
  // before the first page is opened.
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setEmulatedOSTextScale', { scale: 2 });
  await page.goto('/auth/login');
  await page.getByLabel('Alamat email').fill(seed.email);
  await page.getByRole('textbox', { name: 'Kata sandi' }).fill(seed.password);
  // The key goes to whatever has the focus, which is the password field, because `fill` has just
  // focused it.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('navigation', { name: 'Utama' })).toBeVisible();
});

/** Words and numbers that begin on one line and end on the next. */
const tornWords = (page: Page) =>
  seen(page).evaluate((shown) => {
    const texts = document.createTreeWalker(shown, NodeFilter.SHOW_TEXT);
    const range = new Range();
    const found: string[] = [];
    for (let text = texts.nextNode(); text; text = texts.nextNode()) {
      const holder = text.parentElement;
      // Text that nobody sees is left out, since its line breaks disturb no one.
      if (!holder?.checkVisibility() || holder.closest('.visually-hidden')) continue;
      // With a font of 16 px the limit is 28.8 px: a word on one line is about 19 px high and
      // passes, one spread over two lines is higher than the limit and is reported.
      const lineHeight = 1.8 * parseFloat(getComputedStyle(holder).fontSize);
      // Any other sign ends a word, so a break after a hyphen is allowed. Kana and kanji do not
      // match at all, as Japanese may break between characters.
      for (const { 0: word, index } of (text.nodeValue ?? '').matchAll(/[a-z\d.]+/gi)) {
        range.setStart(text, index);
        range.setEnd(text, index + word.length);
        if (range.getBoundingClientRect().height > lineHeight) found.push(word);
      }
    }
    return found;
  });

test('no word is torn on the smallest phone with the largest text', async ({ page }) => {
  test.slow(); // many pages
  for (const place of [
    '/',
    '/flashcard',
    '/flashcard/stats',
    '/friends',
    '/learn/grammar',
    '/learn/grammar/browse',
    '/roadmap',
  ]) {
    await page.goto(place);
    for (const size of [upright, onItsSide]) {
      await page.setViewportSize(size);
      // Repeated until the list is empty, because the layout may still be settling after the new
      // size. `place` names the page in a failure.
      await expect.poll(() => tornWords(page), place).toEqual([]);
    }
  }
  await page.goto(`/juku/join/${teacher.classCode}`);
  await seen(page).getByRole('button', { name: 'Gabung kelas' }).click();
  // The loop above ended with the phone on its side, so the upright size has to be set again.
  await page.setViewportSize(upright);
  await seen(page).getByText('Pengumuman').click();
  await expect(seen(page).getByText('Disematkan')).toBeVisible();
  expect(await tornWords(page)).toEqual([]);
});

test('on its side a phone shows a station with the way there', async ({ page }) => {
  await page.setViewportSize(onItsSide);
  await page.goto('/word-practice/conquest');
  await seen(page).getByText('Stasiun', { exact: true }).click();
  await seen(page).getByRole('button', { name: /^東京/ }).first().click();
  const depart = page.getByRole('dialog').getByRole('button', { name: 'Berangkat' });
  // The ratio of 1 asks for the whole button; a strip of it at the edge would not do.
  await expect(depart).toBeInViewport({ ratio: 1 });
});
