import type { Locator, Page } from '@playwright/test';

import { expect, seen, signIn, test } from './fixtures';

/**
 * A hasty finger: its second press lands on whatever has come to the place of the first by then. Both say
 * when they were made, as a busy machine brings them late.
 */
async function pressTwice(page: Page, button: Locator): Promise<void> {
  await button.click({ trial: true }); // waits until it is there and can be pressed
  const { x, y, width, height } = (await button.boundingBox())!;
  const place = { x: x + width / 2, y: y + height / 2, button: 'left', clickCount: 1 } as const;
  const devtools = await page.context().newCDPSession(page);
  const start = Date.now();
  for (const later of [0, 100]) {
    await page.waitForTimeout(later);
    const event = { ...place, timestamp: (start + later) / 1000 };
    await Promise.all([
      devtools.send('Input.dispatchMouseEvent', { ...event, type: 'mousePressed' }),
      devtools.send('Input.dispatchMouseEvent', { ...event, type: 'mouseReleased' }),
    ]);
  }
  await devtools.detach();
}

const button = (page: Page, name: string | RegExp) =>
  seen(page).getByRole('button', { name, exact: true });
const press = (page: Page, name: string | RegExp) => pressTwice(page, button(page, name));
const heading = (page: Page, name: string | RegExp) =>
  seen(page).getByRole('heading', { name, exact: true });
const choices = (page: Page) =>
  seen(page)
    .getByRole('group', { name: 'Answer choices' })
    .getByRole('button', { disabled: false });

// A small phone, where much stands in one place; and pages that do not glide, so that what moves has moved.
test.use({ viewport: { width: 360, height: 700 }, contextOptions: { reducedMotion: 'reduce' } });
test.beforeEach(({ page }) => signIn(page));

test('no card is turned or graded by a second press', async ({ page }) => {
  await page.goto('/flashcard');
  await press(page, 'Review all decks');
  const question = seen(page).getByText('Tap to see the answer');
  for (const done of [0, 1]) {
    await expect(heading(page, new RegExp(`^${done} of `))).toBeVisible();
    await expect(question).toBeVisible();
    await pressTwice(page, seen(page).locator('[data-place=top]'));
    await expect(question).toBeHidden();
    await press(page, /^Good/);
  }
});

test('no attempt of the daily pack is lost to a second press', async ({ page }) => {
  await page.goto('/daily-claim');
  await press(page, "Open today's pack");
  for (let card = 1; card <= 5; card++) {
    await expect(heading(page, `${card} of 5`)).toBeVisible();
    await expect(seen(page).getByText('2 attempts left')).toBeAttached();
    const next = button(page, /^(Next card|See results)$/);
    await choices(page).first().click();
    await expect(
      seen(page)
        .getByText(/^(Claimed|1 attempt left|Out of attempts)/)
        .and(page.locator(':not(.visually-hidden)')),
    ).toBeVisible();
    if (await next.isDisabled()) {
      await choices(page).first().click();
      await expect(next).toBeEnabled();
    }
    await pressTwice(page, next);
  }
  await expect(heading(page, 'Pack complete')).toBeVisible();
  await expect(page).toHaveURL(/daily-claim/);
});

test('a text shows what was matched, and goes on only when asked to', async ({ page }) => {
  await page.goto('/reading');
  await press(page, /To Kyoto by bus/);
  await seen(page).getByLabel('Type the reading in romaji').fill('senshuu, tomodachi');
  await press(page, 'Check');
  await expect(button(page, 'Go to the questions')).toBeVisible();
  await expect(seen(page).getByText('Fewer than half correct')).toBeInViewport();
});

test('a translation shows its score before it is written again', async ({ page }) => {
  await page.goto('/translate/nice-to-meet-you');
  await seen(page).getByRole('textbox').fill('私はインドネシア人です。');
  await press(page, 'Check');
  await expect(seen(page).getByText('Matches the reference')).toBeVisible();
  await press(page, 'Write it again');
  await expect(seen(page).getByRole('textbox')).toBeFocused();
});

test('a word that was looked up ends with its summary', async ({ page }) => {
  await page.goto('/discovery');
  await button(page, 'All').click();
  const search = seen(page).getByRole('searchbox');
  await search.fill('正す');
  await search.press('Enter');
  await choices(page).first().click();
  await press(page, 'Next');
  await expect(search).not.toBeFocused();
  await choices(page).first().click();
  await seen(page).getByRole('main').hover();
  await page.mouse.wheel(0, 10_000);
  await press(page, 'Finish');
  await expect(seen(page).getByText('XP earned')).toBeVisible();
});

test('a menu that has opened stays open', async ({ page }) => {
  await page.goto('/collection');
  await pressTwice(page, button(page, 'Card actions').first());
  await expect(page.getByRole('menuitem', { name: 'Pause card' })).toBeVisible();
});

test('a paper leaves no question out, and is handed in once it was read', async ({ page }) => {
  await page.goto('/learn/assessment/checkpoint-first-hiragana');
  for (let question = 1; question < 10; question++) {
    await expect(heading(page, `Question ${question}/10`)).toBeVisible();
    await press(page, 'Next');
  }
  await expect(heading(page, 'Question 10/10')).toBeVisible();
  await press(page, 'Submit answers');
  await expect(seen(page).getByText('Review answers')).toBeVisible();
});

test('what a press could not do is said where it was pressed', async ({ page, context }) => {
  await page.goto('/play/versus');
  await seen(page)
    .getByLabel(/invite code/)
    .fill('XXXXXX');
  await button(page, 'Join').click();
  await expect(seen(page).getByText('That room is closed')).toBeInViewport({ ratio: 1 });

  await page.goto('/translate/nice-to-meet-you');
  await seen(page).getByRole('textbox').fill('私はインドネシア人です。');
  await button(page, 'Check').click();
  await expect(button(page, 'Reveal reference')).toBeVisible();
  await context.setOffline(true);
  await button(page, 'Reveal reference').click();
  await page.getByRole('button', { name: 'Reveal anyway' }).click();
  const offline = seen(page).getByText("You're offline").first();
  await expect(offline).toBeInViewport({ ratio: 1 });
  await context.setOffline(false);

  await page.goto('/reading');
  await button(page, /To Kyoto by bus/).click();
  const questions = seen(page).getByRole('group', { name: 'Answer choices' });
  for (const place of [0, 1, 2]) await questions.nth(place).getByRole('button').first().click();
  await context.setOffline(true);
  await button(page, 'Check answers').click();
  await expect(seen(page).getByText('Saved on this device')).toBeInViewport({ ratio: 1 });
  await context.setOffline(false);
  await expect(
    seen(page)
      .getByText(/^\d of 3 correct$/)
      .last(),
  ).toBeInViewport({ ratio: 1 });
});
