/*
 * Plays a class through with two people in two browsers: the teacher creates it, the learner asks
 * to join with its code, a task is set and finished, and feedback comes back. The steps depend on
 * one another, and what one side does is seen on the other only after that page is loaded again or
 * a view is opened. Teacher and learner share one server world, so they meet in the same data.
 */
import { teacher } from '../server/shared/learners';
import { expect, holdTime, seen, sendPassword, test } from './fixtures';

const student = 'budi@velunkora.test';
const at = '2026-01-01T00:00:00.000Z';
/**
 * With these marked as done, no introduction lies over the pages that the learner has to use.
 */
const completedTours = { welcome: at, 'help-home': at, learn: at };

test('a teacher and a learner, from the code of a class to the word about a finished task', async ({
  browser,
  page: teaching,
  server,
  world,
}) => {
  test.slow();
  await server.set('learner', { email: student, settings: { onboardedAt: at, completedTours } });
  // A context of its own has its own cookies and storage, so two accounts can be signed in at
  // once. The header puts it in the same world as the teacher's page.
  const learning = await (
    await browser.newContext({ extraHTTPHeaders: { 'x-world': world } })
  ).newPage();
  for (const [page, email] of [
    [teaching, teacher.email],
    [learning, student],
  ] as const) {
    await page.goto('/auth/login');
    await sendPassword(page, email);
    await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
    await page.goto('/juku');
  }

  // The first button of this name opens the form, the one pressed after the class name sends it.
  await seen(teaching).getByRole('button', { name: 'Create Juku' }).click();
  await seen(teaching).getByLabel('Class name').fill('Kelas Pagi');
  await seen(teaching).getByRole('button', { name: 'Create Juku' }).click();
  await seen(teaching).getByRole('tab', { name: 'Overview' }).click();
  const invitation = seen(teaching).getByText(/^Share the code/);
  // Takes the run of characters after "code ": from "Share the code AB23CD with" it would be
  // "AB23CD". Without a match the code is empty, and the joining below fails.
  const code = /code (\S+)/.exec((await invitation.textContent()) ?? '')?.[1] ?? '';

  await seen(learning).getByLabel('Have a class code?').fill(code);
  await seen(learning).getByRole('button', { name: 'Join' }).click();
  await seen(learning).getByRole('button', { name: 'Request to join' }).click();
  await expect(seen(learning).getByText('Request sent to Kelas Pagi')).toBeVisible();

  // The request arrived after this page was loaded, so it is loaded again to show it.
  await teaching.reload();
  await seen(teaching).getByRole('tab', { name: 'Overview' }).click();
  await holdTime(teaching, async () => {
    await seen(teaching).getByRole('button', { name: 'Approve' }).click();
    await expect(teaching.getByText('Budi is in the class')).toBeVisible();
  });
  await seen(teaching).getByRole('button', { name: 'Create task' }).click();
  const form = teaching.getByRole('dialog', { name: 'Create task' });
  await form.getByLabel('Title').fill('The first word');
  await form.getByRole('button', { name: 'Collect words' }).click();
  // A target of one word lets the single word collected further down finish the task.
  await form.getByRole('slider', { name: 'Target' }).fill('1');
  await form.getByRole('button', { name: 'Choose a date' }).click();
  // Looked for on the whole page, because the date picker need not lie inside the form.
  await teaching.getByRole('button', { name: 'OK' }).click();
  await expect(form.getByText('Collect words: 1 word collected')).toBeVisible();
  await form.getByRole('button', { name: 'Create task' }).click();
  await expect(form).toBeHidden();

  // The word is added after the task has been set, so that it counts towards it.
  await learning.goto(`/share?text=${encodeURIComponent('鯨')}`);
  await learning.getByRole('button', { name: 'Add to collection' }).first().click();
  await expect(learning.getByRole('button', { name: 'In your collection' }).first()).toBeVisible();
  // The changed button does not prove that the request has arrived, so the page is left only once
  // the server has it.
  await server.hasReceived('POST', '/api/collection');
  await learning.goto('/juku');
  await seen(learning)
    .getByRole('button', { name: /Kelas Pagi/ })
    .click();
  // The same locator is used again at the end, when the learner opens the task to read the
  // feedback.
  const task = seen(learning).getByRole('button', { name: /^The first word/ });
  await expect(task).toContainText('Done');

  await teaching.reload();
  await seen(teaching).getByRole('tab', { name: 'Overview' }).click();
  await expect(seen(teaching).getByText('1 / 1 done')).toBeVisible();
  await seen(teaching).getByRole('button', { name: 'Budi', exact: true }).click();
  await seen(teaching).getByRole('button', { name: 'Feedback for this student' }).click();
  await seen(teaching).getByLabel('Write feedback for this student...').fill('Awal yang bagus!');
  await holdTime(teaching, async () => {
    await seen(teaching).getByRole('button', { name: 'Send feedback' }).click();
    await expect(teaching.getByText('Feedback saved')).toBeVisible();
  });

  // The learner's page still shows the list from before the feedback; opening the task has to
  // bring the new text.
  await task.click();
  await expect(seen(learning).getByText('Awal yang bagus!')).toBeVisible();
});
