import type { APIRequestContext } from '@playwright/test';

import { expect, holdTime, loseReply, seen, sendPassword, signIn, test } from './fixtures';

test('a learner writes to the team, and nothing is lost or sent twice', async ({
  page,
  request,
}) => {
  test.slow(); // a whole conversation, over a line that breaks twice
  await signIn(page);
  await page.goto('/feedback');
  await expect(seen(page).getByText('Nothing sent yet')).toBeVisible();
  await page.getByRole('button', { name: 'Send feedback' }).click();
  const sheet = page.getByRole('dialog', { name: 'Send feedback' });
  const message = sheet.getByRole('textbox', { name: 'Message' });
  await expect(message).toBeDisabled();
  await sheet.getByRole('button', { name: 'Content' }).click();
  await message.fill('Is 一日 いちにち or ついたち?');
  await page.mouse.click(10, 10); // beside the sheet
  await loseReply(page, '/api/feedback');
  await holdTime(page, async () => {
    await sheet.getByRole('button', { name: 'Send', exact: true }).click();
    await expect(page.getByText('Your text is still here.')).toBeVisible();
  });
  await sheet.getByRole('button', { name: 'Send', exact: true }).click();

  const conversation = seen(page);
  await expect(conversation.getByRole('heading', { name: 'Conversation' })).toBeVisible();
  await expect(conversation.getByText('No reply yet.')).toBeVisible();

  const reply = conversation.getByRole('textbox', { name: 'Write a reply' });
  const thanks = 'Thank you! '.repeat(60).trim(); // more than a screen
  await reply.fill(thanks);
  await loseReply(page, '/messages');
  await holdTime(page, async () => {
    await conversation.getByRole('button', { name: 'Reply' }).click();
    await expect(page.getByText("Your reply didn't send. Try again.")).toBeVisible();
  });
  await answerAsTeam(request, 'Both are!');
  await conversation.getByRole('button', { name: 'Back' }).click();
  await seen(page)
    .getByRole('button', { name: /^Content.*いちにち/ })
    .click();
  await expect(reply).toHaveValue(thanks);
  await conversation.getByRole('button', { name: 'Reply' }).click();
  await expect(reply).toHaveValue('');
  await expect(conversation.getByRole('article')).toHaveText([/いちにち/, /Thank you/, /Both are/]);

  const newest = conversation.getByRole('article').last();
  await reply.click();
  await page.setViewportSize({ width: 400, height: 400 }); // above the keyboard
  await expect(newest).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 400, height: 520 }); // and when it has gone
  await expect(newest).toBeInViewport({ ratio: 1 });
  await page.goBack();
  await seen(page)
    .getByRole('button', { name: /^Content.*いちにち/ })
    .click();
  await expect(newest).toBeInViewport({ ratio: 1 });
});

/** As whoever runs the server does it on its page. */
async function answerAsTeam(request: APIRequestContext, body: string): Promise<void> {
  const desk = `http://127.0.0.1:${process.env.API_PORT}`;
  const [, form] =
    /action="([^"]+)"/.exec(await (await request.get(`${desk}/feedback`)).text()) ?? [];
  const reply = await request.post(`${desk}${form}`, { form: { body } });
  expect(await reply.text()).toContain(body);
}

test('who is kept out can still write to the team', async ({ page, request }) => {
  await page.goto('/auth/login');
  await sendPassword(page, 'banned@velunkora.test');
  await seen(page).getByRole('button', { name: 'Contact support' }).click();
  await seen(page).getByLabel("The account's email address").fill('banned@velunkora.test');
  await seen(page).getByLabel('Message').fill('I only wrote はい.');
  await holdTime(page, async () => {
    await seen(page).getByRole('button', { name: 'Send' }).click();
    await expect(page.getByText('Your message is in the queue.')).toBeVisible();
  });
  await expect(seen(page).getByText('This account is banned')).toBeVisible();
  const desk = await request.get(`http://127.0.0.1:${process.env.API_PORT}/feedback`);
  expect(await desk.text()).toContain('I only wrote はい.');
});
