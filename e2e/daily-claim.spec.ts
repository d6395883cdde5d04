import { expect, loseReply, seen, signIn, test } from './fixtures';

test('a claim whose reply is lost counts once, and the pack leads to the end of the day', async ({
  page,
  server,
}) => {
  await signIn(page);
  await seen(page)
    .getByRole('button', { name: /Daily Claim/ })
    .click();
  await seen(page).getByRole('button', { name: "Open today's pack" }).click();
  const choices = seen(page).getByRole('group', { name: 'Answer choices' });
  const choose = () => choices.getByRole('button', { disabled: false }).first().click();
  const next = seen(page).getByRole('button', { name: /^(Next card|See results)$/ });
  const verdict = seen(page)
    .getByText(/^(Claimed|1 attempt left|Out of attempts)/)
    .and(page.locator(':not(.visually-hidden)'));
  await loseReply(page, '/api/daily-claim/answer');
  await choose();
  for (let card = 1; card <= 5; card++) {
    await expect(seen(page).getByRole('heading', { name: `${card} of 5` })).toBeVisible();
    if (card > 1) await choose();
    await expect(verdict).toBeVisible();
    if (await next.isDisabled()) {
      await choose();
      await expect(next).toBeEnabled();
    }
    await next.click();
  }
  await expect(seen(page).getByRole('heading', { name: 'Pack complete' })).toBeVisible();
  const [first, second] = await server.received('/api/daily-claim/answer');
  expect(second?.body).toEqual(first?.body);
  await seen(page).getByRole('button', { name: 'Back to daily claim' }).click();
  await expect(seen(page).getByText('5 of 5 today')).toBeVisible();
  await expect(seen(page).getByRole('heading', { name: 'Done for today' })).toBeVisible();
});
