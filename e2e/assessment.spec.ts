import type { Page, Route } from '@playwright/test';

import { expect, seen, signIn, test } from './fixtures';

const checkpoint = '/learn/assessment/checkpoint-first-hiragana';
const exam = '/learn/assessment/exam-n5';

const choices = (page: Page) =>
  seen(page).getByRole('group', { name: 'Answer choices' }).getByRole('button');
const press = (page: Page, name: string) =>
  seen(page).getByRole('button', { name, exact: true }).click();
const isAt = (page: Page, title: string) =>
  expect(seen(page).getByRole('heading', { name: title, exact: true })).toBeVisible();

test('a paper survives a reload, and counts once', async ({ page, server }) => {
  await signIn(page);
  await page.goto(checkpoint);
  await isAt(page, 'Question 1/10');
  const first = await choices(page).first().textContent();
  await choices(page).first().click();
  await press(page, 'Next');
  await isAt(page, 'Question 2/10');
  await choices(page).nth(1).click();
  const drafts = '/api/learn/assessments/checkpoint-first-hiragana/draft';
  const answersIn = ({ body }: { body: unknown }) =>
    Object.keys((body as { answers: object }).answers).length;
  await expect.poll(async () => (await server.received(drafts)).map(answersIn)).toEqual([1, 2]);

  await page.reload();
  await isAt(page, 'Question 1/10');
  await expect(choices(page).first()).toContainText(first?.slice(1) ?? ''); // without its letter
  await expect(choices(page).first()).toHaveAttribute('aria-pressed', 'true');
  for (let question = 1; question < 10; question++) await press(page, 'Next');
  await expect(seen(page).getByText('8 questions unanswered')).toBeVisible();

  const attempts = '/api/learn/assessments/checkpoint-first-hiragana/attempt';
  // The server takes it, and its answer gets lost.
  const loseReply = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route(`**${attempts}`, loseReply, { times: 1 });
  await press(page, 'Submit answers');
  await expect(seen(page).getByText('Review answers')).toBeVisible();
  const keys = (await server.received(attempts)).map(
    ({ body }) => (body as { clientMutationId: string }).clientMutationId,
  );
  expect([keys.length, new Set(keys).size]).toEqual([2, 1]);
  await press(page, 'Continue');
  await expect(page).toHaveURL(/\/learn$/);
});

test('time also runs out without a connection', async ({ page, context, server }) => {
  await page.clock.install();
  await signIn(page);
  const questions = ['一', '二'].map((question, at) => ({
    id: `q${at}`,
    type: 'fill_in_blank',
    question,
  }));
  const data = { id: 'exam-n5', perQuestionSeconds: 30, questions };
  const paper = { path: '/api/learn/assessments/exam-n5', method: 'GET', status: 200 };
  await server.set('faults', { ...paper, times: 9, body: { ok: true, data } });
  await page.goto(exam);
  await press(page, 'Start answering');
  await expect(seen(page).getByRole('timer')).toHaveText(/^2:\d\d left$/);
  await seen(page).getByLabel('Type your answer').fill('いち');
  await context.setOffline(true);
  await page.clock.fastForward('03:00');
  await expect(seen(page).getByText('Time ran out')).toBeVisible();
  await press(page, 'Open it again');
  await expect(seen(page).getByText("You're offline")).toBeVisible();
  expect(await server.received('/api/learn/assessments/exam-n5/')).toEqual([]);
  await context.setOffline(false);
  await expect(seen(page).getByRole('button', { name: 'Start answering' })).toBeVisible();
});
