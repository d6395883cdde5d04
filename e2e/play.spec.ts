import { seed } from '../server/shared/learners';
import { expect, holdTime, seen, signIn, test } from './fixtures';

test('a learner alone plays a tournament, and is called to it from any page', async ({ page }) => {
  test.slow(); // bots take the free places after a while
  await signIn(page);
  await page.goto('/play/tournament');
  await seen(page).getByRole('button', { name: /^N5/ }).click();
  await seen(page).getByRole('button', { name: 'Register' }).click();
  await expect(seen(page).getByRole('button', { name: 'Withdraw' })).toBeVisible();
  await page.getByRole('navigation').getByText('Home').click();
  await expect(page.getByText('Your tournament match is ready')).toBeVisible({ timeout: 90_000 });
  await page.getByRole('button', { name: 'Open', exact: true }).click();
  await seen(page).getByRole('button', { name: 'Play your match now' }).click();
  await expect(seen(page).getByRole('heading', { name: /^Question 1 / })).toBeVisible();

  await seen(page).getByRole('button', { name: 'Leave' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Forfeit' }).click();
  await expect(seen(page).getByText("You're out of this tournament.")).toBeVisible();
  await expect(seen(page).getByRole('img', { name: 'Winner' }).first()).toBeVisible();
  await page.getByRole('navigation').getByText('Tournament').click();
  await expect(seen(page).getByRole('button', { name: /^N5 Registered, live/ })).toBeVisible();
});

test('who is called to a match in the middle of a quiz goes on with it afterwards', async ({
  page,
  server,
}) => {
  await signIn(page);
  await page.goto('/quiz');
  const quiz = seen(page);
  await quiz.getByRole('button', { name: /^Particles/ }).click();
  await quiz.getByRole('button', { name: 'Start quiz' }).click();
  await quiz.getByRole('group', { name: 'Answer choices' }).getByRole('button').first().click();
  await quiz.getByRole('button', { name: 'Next' }).click();
  const second = quiz.getByRole('heading', { name: /^2 of/ });
  await expect(second).toBeVisible();
  const call = { kind: 'tournament', title: 'Your match is ready', link: '/play/tournament' };
  await server.set('notify', { email: seed.email, ...call });
  await page.getByRole('button', { name: 'Open', exact: true }).click({ timeout: 90_000 });
  await expect(seen(page).getByRole('heading', { name: /^Tournaments/ })).toBeVisible();
  await page.getByRole('navigation').getByText('Home').click();
  await expect(second).toBeVisible();
});

test('a challenge keeps its answers until the server has them', async ({ page, server }) => {
  test.slow(); // ten questions
  await signIn(page);
  await page.goto('/play/challenge');
  const here = seen(page);
  await here.getByRole('button', { name: /Open to anyone/ }).click();
  for (let question = 1; question <= 10; question++) {
    await expect(here.getByRole('heading', { name: `Question ${question} of 10` })).toBeVisible();
    await here.getByRole('group', { name: 'Answer choices' }).getByRole('button').first().click();
  }
  await server.set('faults', { path: '/api/versus/challenge/', method: 'POST', status: 500 });
  await here.getByRole('button', { name: 'Submit' }).click();
  await expect(here.getByText(/^(Win|Loss|Draw)/)).toBeVisible({ timeout: 60_000 });
  const [first, second] = (await server.received('/api/versus/challenge/'))
    .filter(({ path }) => path.endsWith('/submit'))
    .map(({ body }) => body as { readonly occurredAt: string });
  expect(second).toEqual({ ...first, occurredAt: second?.occurredAt });
  // The server's clock is known to a second, and to half the way of a reply.
  const [done, again] = [first, second].map((one) => Date.parse(one?.occurredAt ?? '') / 60_000);
  expect(again).toBeCloseTo(done ?? Number.NaN, 0);
});

test('whoever is good enough pins the modes of ranked series', async ({ page, server }) => {
  test.slow(); // many taps
  const versus = { mmr: 1520, rankedPlayed: 7, quickPlayed: 10, matches: [], favourites: [] };
  const parts = { versus: { ...versus, xpToday: { date: '', xp: 0 } } };
  await server.set('learner', { email: seed.email, parts });
  await signIn(page);
  await page.goto('/play/versus');
  const open = () => seen(page).getByRole('button', { name: 'Choose a mode' }).click();
  const sheet = page.getByRole('dialog');
  await open();
  for (const name of ['Kana Blitz', 'Speed Quiz', 'Particle War']) {
    await sheet.getByRole('button', { name }).click();
  }
  await holdTime(page, async () => {
    await sheet.getByRole('button', { name: 'Vocab Showdown' }).click();
    await expect(page.getByText('Unpin one of your 3 modes to add another.')).toBeVisible();
  });
  await sheet.getByRole('button', { name: 'Save' }).click();
  await expect(sheet).toBeHidden();
  await open();
  await expect(sheet.getByText('3/3 pinned')).toBeVisible();
  const [saved] = (await server.received('/api/versus/mode-preferences')).filter(
    ({ method }) => method === 'PUT',
  );
  expect(saved?.body).toMatchObject({ modes: ['KANA_BLITZ', 'SPEED_QUIZ', 'PARTICLE_WAR'] });
});
