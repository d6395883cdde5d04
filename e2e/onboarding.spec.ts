import { expect, holdTime, keptOnDevice, sendPassword, test } from './fixtures';

test.use({ timezoneId: 'Asia/Jakarta' });

test('a new learner says what they want', async ({ page, server }) => {
  await page.goto('/auth/login');
  await sendPassword(page, 'budi@velunkora.test');
  await expect(page.getByRole('heading', { name: 'What brings you here?' })).toBeFocused();
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled();
  await page.getByRole('button', { name: 'Learn casually' }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'N5' }).click();
  const body = { ok: false, error: 'NO' };
  await server.set('faults', { path: '/api/user/onboarding', status: 409, body });
  await holdTime(page, async () => {
    await page.getByRole('button', { name: 'Start learning' }).click();
    await expect(page.getByRole('alert')).toHaveText("That didn't go through, try again");
  });
  await page.getByRole('button', { name: 'Start learning' }).click();
  await expect(page.getByText('Welcome, Budi')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Start learning' })).toBeHidden();
  const sent = await server.received('/api/user/onboarding');
  expect(sent.at(-1)?.body).toMatchObject({
    level: 'N5',
    goal: 'casual',
    timezone: 'Asia/Jakarta',
  });
});

test('a new learner without a connection begins, and the server is told later', async ({
  page,
  context,
  server,
}) => {
  await page.goto('/auth/login');
  await keptOnDevice(page);
  await sendPassword(page, 'budi@velunkora.test');
  const questions = page.getByRole('heading', { name: 'What brings you here?' });
  await expect(questions).toBeVisible();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(questions).toBeHidden(); // the tour that follows has such a button, too
  await expect(page.getByText('One change is waiting for a connection')).toBeVisible();
  await context.setOffline(false);
  await expect.poll(() => server.received('/api/user/onboarding')).toHaveLength(1);
});

test('who learns casually has few new cards and the next lessons, also where no connection is', async ({
  page,
  context,
  server,
}) => {
  await page.clock.install();
  await page.goto('/auth/login');
  await keptOnDevice(page);
  await sendPassword(page, 'budi@velunkora.test');
  await page.getByRole('button', { name: 'Learn casually' }).click();
  await page.clock.runFor(10_000); // they take their time
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'Start learning' }).click();
  await expect(page.getByText('Welcome, Budi')).toBeVisible();
  const answers = ['flashcard/hub', 'sync/pull'].map((path) =>
    page.waitForResponse((answer) => answer.url().includes(path)),
  );
  await page.clock.runFor(10_000);
  await Promise.all(answers);
  await expect.poll(() => server.received('/api/learn/lessons')).toHaveLength(6);
  await context.setOffline(true);
  const skipTour = () => page.getByRole('dialog').getByRole('button', { name: 'Skip' }).click();
  await skipTour();
  await page.getByRole('button', { name: 'Review', exact: true }).click();
  await expect(page.getByText('5 new-card slots left today')).toBeVisible();
  await page.getByRole('navigation', { name: 'Main' }).getByText('Learn').click();
  await skipTour();
  await page.getByRole('button', { name: /You are here/ }).click();
  await page.getByRole('button', { name: 'Start', exact: true }).click();
  await expect(page).toHaveURL(/\/learn\/lesson\//);
  await expect(page.getByRole('button', { name: 'Continue' })).toBeVisible();
});

test('the questions come along with the account, and cover nothing that somebody has begun to read', async ({
  page,
}) => {
  await page.goto('/auth/login');
  const questions = page.waitForResponse(/onboarding-overlay.*js/);
  await page.route('**/auth/me', async (route) => {
    await questions; // they come while the account is on its way
    await route.continue();
  });
  await sendPassword(page, 'budi@velunkora.test');
  await expect(page.getByRole('heading', { name: 'What brings you here?' })).toBeVisible();
});

test('a connection that breaks before the questions have arrived keeps nobody out', async ({
  page,
  context,
}) => {
  await context.route(/onboarding-overlay/, (route) => route.abort());
  await page.goto('/auth/login');
  await sendPassword(page, 'budi@velunkora.test');
  await page.getByRole('dialog').getByRole('button', { name: 'Skip' }).click(); // the welcome tour
  await page.getByRole('button', { name: 'Learn', exact: true }).click();
  await expect(page).toHaveURL(/\/learn$/);
});
