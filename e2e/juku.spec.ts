import type { APIRequestContext, Page } from '@playwright/test';

import { seed, teacher } from '../server/shared/learners';
import { expect, holdTime, seen, sendPassword, signIn, test } from './fixtures';

const api = `http://127.0.0.1:${process.env.API_PORT}`;

/** What somebody else does meanwhile, without a browser. */
async function as(request: APIRequestContext, email: string) {
  const login = await request.post(`${api}/auth/login`, {
    data: { email, password: seed.password },
  });
  const { data } = (await login.json()) as { data: { token: string } };
  const headers = { authorization: `Bearer ${data.token}` };
  return {
    async read<T>(path: string): Promise<T> {
      const reply = await request.get(api + path, { headers });
      return ((await reply.json()) as { data: T }).data;
    },
    async send(path: string, body: object): Promise<void> {
      const reply = await request.post(api + path, { headers, data: body });
      expect(reply.ok()).toBe(true);
    },
  };
}

interface Overview {
  readonly asSensei: readonly {
    readonly summary: { readonly id: string; readonly code: string };
  }[];
}

/** Sets a task that one more collected word finishes, and gives its class. */
async function setTask(request: APIRequestContext, title: string): Promise<string> {
  const rina = await as(request, teacher.email);
  const { asSensei } = await rina.read<Overview>('/api/juku/overview');
  const classId = asSensei[0]?.summary.id ?? '';
  await rina.send(`/api/classroom/${classId}/assignments`, {
    type: 'PRACTICE_TARGET',
    title,
    targetKind: 'WORDS_COLLECTED',
    targetThreshold: 1,
  });
  return classId;
}

/** What the admins do at their desk. Gives what it says afterwards. */
async function decide(request: APIRequestContext, classId: string, action: string) {
  const reply = await request.post(`${api}/en/juku/apply`, { form: { action, classId } });
  return reply.text();
}

async function joinByCode(page: Page, code: string): Promise<void> {
  await page.goto('/juku');
  await seen(page).getByLabel('Have a class code?').fill(code);
  await seen(page).getByRole('button', { name: 'Join' }).click();
}

test('from the code of a class to a finished task', async ({ page, request, server }) => {
  test.slow();
  await setTask(request, 'One more word');
  await signIn(page);
  await joinByCode(page, 'nobody-1');
  await expect(seen(page).getByText('No open class uses this code')).toBeVisible();
  await joinByCode(page, ` ${teacher.classCode.toLowerCase()} `);
  await expect(seen(page).getByText(/^Sensei Rina · \d+ enrolled$/)).toBeVisible();
  await seen(page).getByRole('button', { name: 'Join class' }).click();

  const card = seen(page).getByRole('button', { name: /^One more word/ });
  await expect(card).toContainText('1 to go');
  await card.click();
  await holdTime(page, async () => {
    await seen(page).getByRole('button', { name: 'Check progress' }).click();
    await expect(page.getByText("Progress checked, and the task isn't done yet")).toBeVisible();
  });

  await page.goto(`/share?text=${encodeURIComponent('鯨')}`);
  await page.getByRole('button', { name: 'Add to collection' }).first().click();
  await expect(page.getByRole('button', { name: 'In your collection' }).first()).toBeVisible();
  await server.hasReceived('POST', '/api/collection');

  await page.goto('/juku');
  await seen(page)
    .getByRole('button', { name: /Kelas N5 Malam/ })
    .click();
  await expect(card).toContainText('Done');
  await card.click();
  await expect(seen(page).getByRole('img', { name: 'A flower for finished work' })).toBeVisible();
});

test('what was typed stays when the class refuses it, and who leaves cannot come back in', async ({
  page,
  request,
  server,
}) => {
  test.slow();
  const classId = await setTask(request, 'Talk about it');
  const dewi = await as(request, seed.email);
  await dewi.send(`/api/classroom/join/${teacher.classCode}`, {});
  const rina = await as(request, teacher.email);
  const tasks = `/api/classroom/${classId}/assignments`;
  const all = await rina.read<readonly { id: string; title: string }[]>(tasks);
  const { id } = all.find(({ title }) => title === 'Talk about it') ?? {};
  await rina.send(`${tasks}/${id}/comments`, { body: 'Ask me!\n'.repeat(80) }); // more than a screen
  await signIn(page);
  await page.goto(`/juku/${classId}`);
  await seen(page)
    .getByRole('button', { name: /^Talk about it/ })
    .click();
  const comment = seen(page).getByRole('textbox', { name: 'Write a comment...' });
  const send = seen(page).getByRole('button', { name: 'Send' });
  await comment.fill('Is いちご a fruit?');
  await server.set('faults', {
    path: `/api/classroom/${classId}/assignments`,
    method: 'POST',
    status: 409,
    body: { ok: false, error: 'Closed', code: 'CLASS_ARCHIVED' },
  });
  await holdTime(page, async () => {
    await send.click();
    await expect(page.getByText('This class is closed now')).toBeVisible();
  });
  await expect(comment).toHaveValue('Is いちご a fruit?');
  await page.reload();
  await expect(comment).toHaveValue('Is いちご a fruit?');
  await send.click();
  const own = seen(page).getByRole('article').filter({ hasText: 'いちご' });
  await expect(own).toBeInViewport({ ratio: 1 });
  await expect(comment).toHaveValue('');

  await page.goto(`/juku/${classId}`);
  await seen(page).getByRole('button', { name: 'More for this class' }).click();
  await page.getByRole('menuitem', { name: 'Leave this class' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Leave this class' }).click();
  await expect(seen(page).getByLabel('Have a class code?')).toBeVisible();
  await page.goto(`/juku/${classId}`);
  await expect(seen(page).getByText("You're not in this class")).toBeVisible();

  await dewi.send(`/api/classroom/join/${teacher.classCode}`, {});
  await page.reload();
  await expect(seen(page).getByRole('button', { name: /^Talk about it/ })).toBeVisible();
  await dewi.send(`/api/classroom/${classId}/leave`, {}); // on another device
  await seen(page).getByRole('tab', { name: 'Ranking' }).click();
  await expect(seen(page).getByText("You're not in this class")).toBeVisible();
});

test('a learner is in one class at a time, and an invite opens it', async ({ page, request }) => {
  test.slow();
  const rina = await as(request, teacher.email);
  const { asSensei } = await rina.read<Overview>('/api/juku/overview');
  const classId = asSensei[0]?.summary.id ?? '';
  await rina.send('/api/classroom/', { name: 'Kelas Pagi', joinPolicy: 'CODE_APPROVAL' });
  const { asSensei: all } = await rina.read<Overview>('/api/juku/overview');
  await signIn(page);
  await joinByCode(page, all.find(({ summary }) => summary.id !== classId)?.summary.code ?? '');
  await seen(page).getByRole('button', { name: 'Request to join' }).click();
  await expect(seen(page).getByText('Request sent to Kelas Pagi')).toBeVisible();

  const [, token] = /invite\/(\S+)/.exec(await decide(request, classId, 'invite')) ?? [];
  await page.goto(`/juku/invite/${token}`);
  const join = seen(page).getByRole('button', { name: 'Join class' });
  await join.click();
  await expect(seen(page).getByText('Request sent to Kelas Pagi')).toBeVisible();
  await seen(page).getByRole('button', { name: 'Cancel request' }).click();
  await join.click();
  await expect(seen(page).getByRole('heading', { name: 'Kelas N5 Malam' })).toBeVisible();

  await page.goto(`/juku/join/${all.at(-1)?.summary.code}`);
  await seen(page).getByRole('button', { name: 'Request to join' }).click();
  await expect(seen(page).getByText("You're already enrolled in another class.")).toBeVisible();
  await seen(page).getByRole('button', { name: 'Go to my class' }).click();
  await expect(seen(page).getByRole('heading', { name: 'Kelas N5 Malam' })).toBeVisible();
});

test('a late answer pulls nobody away from where they have gone', async ({ page, server }) => {
  await signIn(page);
  await page.goto(`/juku/join/${teacher.classCode}`);
  await server.set('faults', { path: '/api/classroom/join/', method: 'POST', delay: 1500 });
  const answer = page.waitForResponse(/classroom.join.[^/]+$/);
  await seen(page).getByRole('button', { name: 'Join class' }).click();
  await page.getByRole('navigation', { name: 'Main' }).getByText('Home').click();
  await answer;
  await page.waitForTimeout(500);
  await expect(page).toHaveURL('/');
});

test('what a teacher writes outlives the page and the class', async ({ page, request }) => {
  test.slow();
  await page.goto('/auth/login');
  await sendPassword(page, teacher.email);
  await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
  const classId = await setTask(request, 'Say hello');
  await page.goto(`/juku/${classId}`);
  await seen(page).getByRole('button', { name: 'Create task' }).click();
  const form = page.getByRole('dialog', { name: 'Create task' });
  await form.getByLabel('Instructions').fill('Look at the picture first.');
  await page.reload();
  await seen(page).getByRole('button', { name: 'Create task' }).click();
  await expect(form.getByLabel('Instructions')).toHaveValue('Look at the picture first.');
  await form.getByLabel('Title').fill('At the market');

  await decide(request, classId, 'archive');
  await holdTime(page, async () => {
    await form.getByRole('button', { name: 'Create task' }).click();
    await expect(
      page.getByText('This class is closed now. Your text is still here.'),
    ).toBeVisible();
  });
  await expect(form.getByLabel('Title')).toHaveValue('At the market');
  await decide(request, classId, 'reopen');
  await form.getByRole('button', { name: 'Create task' }).click();
  await expect(seen(page).getByRole('button', { name: /^At the market/ })).toBeVisible();
  await expect(form).toBeHidden();
  await seen(page).getByRole('button', { name: 'Create task' }).click();
  await expect(form.getByLabel('Title')).toHaveValue('');
  await form.getByRole('button', { name: 'Close' }).click();

  await seen(page).getByRole('tab', { name: 'Overview' }).click();
  await seen(page).getByRole('button', { name: 'Agnes', exact: true }).click();
  await expect(seen(page).getByText(/^[5-9]\d%$/)).toBeVisible();
});
