import { matchesAnswerHash } from '../src/core/text/answer-hash';
import { expect, seen, signIn, test } from './fixtures';

interface Session {
  readonly data: {
    readonly questions: readonly { nonce: string; answerToken: string; choices: string[] }[];
  };
}

test('a station is ridden from the map, and opens the next one', async ({ page }) => {
  await signIn(page);
  await page.goto('/word-practice');
  await seen(page).getByRole('button', { name: 'Conquest' }).click();
  const map = seen(page).getByRole('img', { name: 'Yamanote Line rail map' });
  await map.click({ position: { x: 468, y: 468 } }); // Tokyo
  const started = page.waitForResponse('**/api/word-practice/session');
  await page.getByRole('dialog', { name: '東京' }).getByRole('button', { name: 'Depart' }).click();
  const { data } = (await (await started).json()) as Session;

  const ride = seen(page);
  for (const [index, { nonce, answerToken: token, choices }] of data.questions.entries()) {
    const place = `${index + 1} of ${data.questions.length}`;
    await expect(ride.getByRole('heading', { name: place })).toBeVisible();
    const right = choices.findIndex((_, at) => matchesAnswerHash({ nonce, token }, String(at)));
    const group = ride.getByRole('group', { name: 'Answer choices' });
    await group.getByRole('button').nth(right).click();
    await ride.getByRole('button', { name: /^(Next|See results)$/ }).click();
  }
  await ride.getByRole('button', { name: 'Conquest' }).click();

  await expect(seen(page).locator('footer')).toContainText('神田');
  await seen(page).getByText('Stations', { exact: true }).click();
  await expect(seen(page).getByRole('button', { name: /^東京, stamped, 3 stars/ })).toBeVisible();
  await expect(
    seen(page)
      .getByRole('button', { name: /^神田, ready to ride/ })
      .first(),
  ).toBeVisible();
  await page.goBack();
  await expect(seen(page).getByRole('button', { name: 'Start practicing' })).toBeVisible();
});
