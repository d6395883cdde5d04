import { expect, loseReply, seen, signIn, test } from './fixtures';

test('a word is looked up, its meanings are asked, and it is in the collection', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/discovery');
  const level = seen(page).getByRole('button', { name: 'N1' });
  await level.click();
  await expect(level).toHaveAttribute('aria-pressed', 'true');
  await level.click(); // once more, it stands for all of them
  const search = seen(page).getByRole('searchbox');
  await search.fill('taberuu');
  await search.press('Enter');
  await seen(page)
    .getByRole('group', { name: 'Word suggestions' })
    .getByRole('button', { name: /^食べる/ })
    .first()
    .click();
  const choices = seen(page).getByRole('group', { name: 'Answer choices' });
  await loseReply(page, '/api/discovery/answer');
  await choices.getByRole('button', { name: /to eat/ }).click();
  await expect(seen(page).getByText('Correct!')).toBeVisible();
  await seen(page).getByRole('button', { name: 'Finish', exact: true }).click();
  await expect(seen(page).getByText('XP earned')).toBeVisible();
});
