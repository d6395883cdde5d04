import { expect, seen, signIn, test } from './fixtures';

test('a text is read word by word, and its questions point to where the answer stands', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/reading');
  await seen(page)
    .getByRole('button', { name: /To Kyoto by bus/ })
    .click();
  const text = seen(page);
  const field = text.getByLabel('Type the reading in romaji');
  await field.fill('senshuu, tomodachi to basu de toukyou e ikimashita');
  await text.getByRole('radio', { name: 'Romaji' }).press('Space');
  await expect(text.getByText('senshuu, tomodachi to basu de kyouto e ikimashita.')).toBeVisible();
  await text.getByRole('button', { name: 'Check', exact: true }).click();
  await expect(text.getByText('Typed toukyou, correct reading kyouto')).toBeAttached();
  await expect(text.getByText('New best')).toBeAttached();

  await text.getByRole('heading', { name: /correct$/ }).hover();
  const end = text.getByRole('button', { name: 'Check answers' });
  await expect(async () => {
    await page.mouse.wheel(0, 10_000); // the page may still be on its way to the score
    await expect(end).toBeInViewport({ timeout: 1000 });
  }).toPass();
  await expect(text.getByRole('heading', { name: 'Reading', exact: true })).toBeInViewport();

  const toQuestions = text.getByRole('button', { name: 'Go to the questions' });
  await expect(toQuestions).toBeHidden(); // they are there
  await text.getByRole('heading', { name: /correct$/ }).scrollIntoViewIfNeeded();
  await toQuestions.click();
  const questions = text.getByRole('group', { name: 'Answer choices' });
  for (const [place, answer] of ['at six in the morning', 'slept', 'from a book'].entries()) {
    await questions.nth(place).getByRole('button', { name: answer }).click();
  }
  await text.getByRole('button', { name: 'Check answers' }).click();
  await expect(text.getByText('2 of 3 correct').last()).toBeVisible();
  await text.getByRole('button', { name: 'Show paragraph 2 of 2' }).last().click();
  await expect(text.getByRole('listitem').nth(1)).toBeInViewport();

  await text.getByRole('button', { name: 'Try again' }).click();
  await field.fill('senshuu, tomodachi to basu de kyouto e ikimashita');
  await text.getByRole('button', { name: 'Check', exact: true }).click();
  await expect(text.getByText(/^8 of \d+ words matched$/)).toBeAttached(); // read aloud

  await text.getByRole('button', { name: 'Leave this session?' }).click();
  const card = seen(page).getByRole('button', { name: /To Kyoto by bus/ });
  await expect(card).toContainText(/Best \d+%/);
});

test('a translation that was being written is there again after the page was killed', async ({
  page,
  context,
}) => {
  await signIn(page);
  await page.goto('/translate/nice-to-meet-you');
  const written = '私はインドネシア人です。';
  await seen(page).getByRole('textbox', { name: 'Your Japanese translation' }).fill(written);
  const kept = () => page.evaluate(() => JSON.stringify(localStorage));
  await expect.poll(kept).toContain(written);
  // Nothing of the page runs any more: no event tells it that it ends.
  const crashed = page.waitForEvent('crash');
  void page.goto('chrome://crash').catch(() => {});
  await crashed;

  const next = await context.newPage();
  await next.goto('/translate/nice-to-meet-you');
  const editor = seen(next);
  await expect(editor.getByRole('textbox')).toHaveValue(written);
  await expect(editor.getByText('Your unsent translation is still here.')).toBeVisible();
  await editor.getByRole('button', { name: 'Check', exact: true }).click();
  await expect(editor.getByText('Matches the reference')).toBeVisible();
  await editor.getByRole('button', { name: 'Write it again' }).click();
  await expect(editor.getByRole('textbox')).toBeFocused();
  await expect(editor.getByText('Your unsent translation is still here.')).toBeHidden();
});

test('a grammar point that is taken out of the reviews is missing in their count', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/learn/grammar');
  const deck = seen(page).locator('div', { hasText: /^\d+In your deck$/ });
  const before = Number.parseInt((await deck.textContent()) ?? '', 10);
  await seen(page).getByRole('button', { name: 'Browse points' }).click();
  await seen(page)
    .getByRole('button', { name: /^Added, です/ })
    .first()
    .click();
  await expect(
    seen(page)
      .getByRole('button', { name: /^Add, です/ })
      .first(),
  ).toBeVisible();
  await page.goBack();
  await expect(deck).toHaveText(`${before - 1}In your deck`);
  await seen(page)
    .getByRole('button', { name: /^Review \d+ point|new points/ })
    .click();
  await expect(page).toHaveURL(/\/flashcard\?deck=grammar/);
});
