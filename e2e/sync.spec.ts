/*
 * Follows a guest's progress from local storage into an account: signing in turns it into waiting
 * changes, which outlast a reload without a connection and then reach the server in order.
 */
import { expect, keptOnDevice, signIn, test } from './fixtures';

const lesson = '/api/learn/lessons/lesson-five-vowels';

test('what was learnt without a connection reaches the account, after a restart and once', async ({
  page,
  context,
  server,
}) => {
  await page.goto('/');
  await page.evaluate(() => {
    // Two finished steps become three changes, as the lesson's start counts too: the start, step 0
    // and step 1.
    const steps = { 0: '2026-01-15T08:00:00Z', 1: '2026-01-15T08:05:00Z' };
    const lesson = { id: 'lesson-five-vowels', slug: 'five-vowels', steps };
    const progress = { [lesson.slug]: lesson };
    localStorage.setItem('velunkora_guest_progress', JSON.stringify(progress));
  });
  // Blocks just the requests for this lesson, so that signing in still works while the changes
  // have to wait.
  await page.route(`**${lesson}/**`, (route) => route.abort());
  await signIn(page);
  const waiting = page.getByRole('button', { name: '3 changes are waiting for a connection' });
  await expect(waiting).toBeVisible();
  await waiting.click();
  await expect(page.getByRole('dialog')).toContainText('3 changes are waiting for a connection');

  await keptOnDevice(page);
  await context.setOffline(true);
  await page.reload();
  await expect(waiting).toBeVisible();
  expect(await server.received(lesson)).toEqual([]);

  await page.unroute(`**${lesson}/**`);
  await context.setOffline(false);
  const arrived = async () =>
    (await server.received(lesson)).map(({ path }) => path.slice(lesson.length));
  // The whole list is compared, so a change sent twice or out of order fails as well.
  await expect.poll(arrived).toEqual(['/start', '/steps/0/complete', '/steps/1/complete']);
  await expect(page.getByRole('button', { name: 'change' })).toBeHidden();
});
