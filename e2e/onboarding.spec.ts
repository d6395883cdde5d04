import { expect, sendPassword, test } from './fixtures';

test.use({ timezoneId: 'Asia/Jakarta' });

test('a new learner says what they want, also when the first try does not arrive', async ({
  page,
  server,
}) => {
  await page.goto('/auth/login');
  await sendPassword(page, 'budi@velunkora.test');
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled();
  await page.getByRole('button', { name: 'Learn casually' }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'N5' }).click();
  await server.set('faults', { path: '/api/user/onboarding', status: 500 });
  await page.getByRole('button', { name: 'Start learning' }).click();
  await expect(page.getByRole('button', { name: 'Start learning' })).toBeEnabled();
  await page.getByRole('button', { name: 'Start learning' }).click();
  await expect(page.getByRole('heading', { name: 'Hello, Budi' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Skip' })).toBeHidden();
  const sent = await server.received('/api/user/onboarding');
  expect(sent.at(-1)?.body).toEqual({ level: 'N5', goal: 'casual', timezone: 'Asia/Jakarta' });
});
