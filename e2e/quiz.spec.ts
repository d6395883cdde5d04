import { expect, seen, signIn, test } from './fixtures';

test('a quiz says at once what was right, and at the end what was missed', async ({ page }) => {
  await signIn(page);
  await page.goto('/quiz');
  const quiz = seen(page);
  await quiz.getByRole('button', { name: '5', exact: true }).click();
  await quiz.getByRole('button', { name: /^Particles/ }).click();
  await quiz.getByRole('button', { name: 'Start quiz' }).click();
  for (let question = 1; question <= 5; question++) {
    await expect(quiz.getByRole('heading', { name: `${question} of 5` })).toBeVisible();
    await quiz.getByRole('group', { name: 'Answer choices' }).getByRole('button').first().click();
    await expect(quiz.getByRole('img', { name: /^Right/ })).toBeVisible();
    await quiz.getByRole('button', { name: question < 5 ? 'Next' : 'See results' }).click();
  }
  await expect(quiz.getByText('XP earned')).toBeVisible();
  const missed = quiz.getByText('Review your mistakes');
  await expect(missed.or(quiz.getByText('Every question, first try'))).toBeVisible();
  await quiz.getByRole('button', { name: 'Try again' }).click();
  await expect(quiz.getByRole('button', { name: 'Start quiz' })).toBeVisible();
});
