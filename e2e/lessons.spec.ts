import type { BrowserContext, Page } from '@playwright/test';

import { kanaByChar } from '../src/core/text/kana-table';
import { expect, keptOnDevice, seen, sendPassword, signIn, test, type Server } from './fixtures';

const newcomer = 'budi@velunkora.test';
/** Far ahead of where the learner is: nothing of it is done. */
const lesson = '/learn/lesson/after-work';

const stepsAt = async (server: Server) => {
  const requests = await server.received('/api/learn/lessons/');
  return new Set(requests.map(({ path }) => path).filter((path) => path.endsWith('/complete')))
    .size;
};

const continueButton = (page: Page) => page.getByRole('button', { name: 'Continue' });
/** Those beside the one in view are drawn too. */
const step = (page: Page, number: number) => seen(page).getByText(new RegExp(`^Step ${number}/`));

/** Goes on to the end, and tells how many steps that took. */
async function finish(page: Page): Promise<number> {
  let steps = 1;
  while (await continueButton(page).isVisible()) {
    await continueButton(page).click();
    steps++;
  }
  await page.getByRole('button', { name: 'Finish' }).click();
  await expect(page.getByRole('heading', { name: 'Lesson complete' })).toBeVisible();
  return steps;
}

/** Answers each question on a kana, picked or typed. */
async function passDrill(page: Page): Promise<void> {
  await expect(continueButton(page)).toBeDisabled();
  await page.getByRole('button', { name: 'Start drill' }).click();
  const drill = page.getByRole('article').filter({ hasText: 'Recognition drill' });
  const question = drill.locator('[lang=ja] .visually-hidden');
  const field = drill.getByRole('textbox');
  await expect(question).toBeVisible();
  while (await question.isVisible()) {
    const romaji = kanaByChar().get(await question.innerText())?.romaji ?? '';
    if (await field.isVisible()) {
      await field.fill(romaji);
      await field.press('Enter');
    } else await drill.getByText(romaji, { exact: true }).click();
    await drill.getByRole('button', { name: 'Continue' }).click();
  }
  await expect(page.getByText('Passed. You can move on.')).toBeVisible();
}

test('a guest finishes the first lesson and takes it along into their account', async ({
  page,
  server,
}) => {
  await page.goto('/learn');
  await page.getByRole('button', { name: 'Skip' }).click();
  await page.getByRole('button', { name: /^Five vowels/ }).click();
  await page.getByRole('button', { name: 'Start', exact: true }).click();
  await continueButton(page).click();
  await continueButton(page).click();
  await expect(step(page, 3)).toBeInViewport();
  await passDrill(page);
  const steps = 2 + (await finish(page));

  const home = await page.context().newPage();
  await home.goto('/');
  await home.getByRole('button', { name: 'Continue lesson' }).click();
  await expect(home).toHaveURL(/\/learn$/); // not to the lesson that is done
  await home.close();

  await page.getByRole('button', { name: 'Sign in' }).click();
  await sendPassword(page, newcomer);
  await expect.poll(() => stepsAt(server)).toBe(steps);
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByRole('button', { name: /You are here/ })).toContainText(
    'Station and tree',
  );
});

test('a lesson begun online is finished in a tunnel', async ({ page, context, server }) => {
  await signIn(page);
  await page.goto(lesson);
  await continueButton(page).dblclick(); // a hasty finger goes on only once
  await expect(step(page, 2)).toBeInViewport();
  await expect.poll(() => stepsAt(server)).toBe(1);
  await keptOnDevice(page);
  await expect(page.getByText('Picking up at step 2')).toBeVisible();

  await context.setOffline(true);
  await page.reload();
  await expect(step(page, 2)).toBeInViewport();
  await expect(page.getByText('Saved on this device')).toBeVisible();
  const steps = 1 + (await finish(page));
  expect(await stepsAt(server)).toBe(1);
  await page.getByRole('button', { name: 'Back to path' }).click();

  await context.setOffline(false);
  await expect.poll(() => stepsAt(server)).toBe(steps);
});

test('a lesson is taken up again on another device, and turned by a finger', async ({
  page,
  browser,
  world,
  server,
}) => {
  await signIn(page);
  await page.goto(lesson);
  await continueButton(page).click();
  await continueButton(page).click();
  await expect.poll(() => stepsAt(server)).toBe(2);

  const phone = { extraHTTPHeaders: { 'x-world': world }, hasTouch: true };
  const context: BrowserContext = await browser.newContext(phone);
  const other = await context.newPage();
  await signIn(other);
  await other.goto(lesson);
  await expect(other.getByText('Picking up at step 3')).toBeVisible();
  await swipe(other, 1);
  await expect(step(other, 3)).not.toBeInViewport();
  await expect(step(other, 2)).toBeInViewport();
  await swipe(other, -1);
  await expect(step(other, 3)).toBeInViewport();
  await expect(step(other, 2)).not.toBeInViewport();
  await other.keyboard.press('ArrowLeft'); // for those without a touch screen
  await expect(step(other, 2)).toBeInViewport();
  await expect(step(other, 3)).not.toBeInViewport();
  await context.close();
});

test('nobody passes over a step that is still on its way', async ({ page }) => {
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => (arrive = resolve));
  await page.route(/conversation-scene-\w+\.js/, async (route) => {
    await arrival;
    await route.continue();
  });
  await page.goto(lesson);
  await expect(continueButton(page)).toBeDisabled();
  arrive();
  await expect(continueButton(page)).toBeEnabled();
  await expect(
    seen(page).getByRole('heading', { name: 'Conversation', exact: true }),
  ).toBeVisible();
});

test('a step that does not arrive takes nothing from the one before, and is not passed over', async ({
  page,
}) => {
  const code = /vocabulary-list-view-[^/]+\.js/;
  await page.route(code, (route) => route.abort());
  const failure = page.waitForEvent('requestfailed', (request) => code.test(request.url()));
  await page.goto(lesson);
  await failure;
  await continueButton(page).click();
  const tryAgain = page.getByRole('button', { name: 'Try again' });
  await expect(tryAgain).toBeVisible();
  await expect(continueButton(page)).toBeHidden();
  await page.unroute(code);
  await tryAgain.click();
  await expect(step(page, 2)).toBeInViewport();
  await expect(continueButton(page)).toBeEnabled();
});

test('who goes on by keyboard begins at the next step', async ({ page }) => {
  await page.goto(lesson);
  const next = seen(page).getByRole('button', { name: 'Continue' });
  await expect(next).toBeEnabled(); // once the step is there
  await next.press('Enter');
  // Its title, or the step itself where that is still loading.
  await expect(seen(page).locator('[data-step="1"]:focus-within')).toBeVisible();
  await page.keyboard.press('ArrowLeft'); // turns the steps from there, too
  await expect(step(page, 1)).toBeInViewport();
});

test('above the keyboard of a phone an answer is seen with the button that checks it', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/learn/lesson/every-kind-of-block');
  const field = seen(page).getByRole('textbox', { name: 'Your answer' }).first();
  const finish = seen(page).getByRole('button', { name: 'Finish' });
  await field.click();
  await expect(finish).toBeDisabled();
  await page.setViewportSize({ width: 360, height: 330 });
  await expect(finish).toBeHidden();
  await field.evaluate((input) => input.scrollIntoView({ block: 'nearest' })); // as a phone does
  await expect(field).toBeInViewport({ ratio: 1 });
  const check = seen(page).getByRole('button', { name: 'Check' }).first();
  await expect(check).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 360, height: 740 });
  await expect(finish).toBeVisible();
});

test('the path comes back to where the learner is', async ({ page }) => {
  await signIn(page);
  await page.goto('/learn');
  const spot = page.getByText('You are here');
  await expect(spot).toBeInViewport();
  const jump = page.getByRole('button', { name: 'Jump to your spot' });
  await jump.scrollIntoViewIfNeeded();
  await expect(spot).not.toBeInViewport();
  await jump.click();
  await expect(spot).toBeInViewport();

  const tracks = page.getByRole('group', { name: 'Learning tracks' });
  await tracks.getByRole('button', { name: 'Foundation' }).click(); // all of it is done
  await expect(spot).toBeHidden();
  await tracks.getByRole('button', { name: 'N5' }).click();
  await expect(spot).toBeInViewport();
});

test('who has done all lessons finds the path open at its end, where they go on', async ({
  page,
}) => {
  await page.route('**/api/learn/overview*', async (route) => {
    const response = await route.fetch();
    const { data } = (await response.json()) as { data: { path: { track: object } } };
    const track = { ...data.path.track, state: { status: 'done' } };
    const path = { ...data.path, track, activeNode: null };
    await route.fulfill({ response, json: { ok: true, data: { ...data, path } } });
  });
  await signIn(page);
  await page.goto('/learn');
  const next = seen(page).getByRole('button', { name: /^Go on with N4/ });
  await expect(next).toBeInViewport();
  const jump = page.getByRole('button', { name: 'Jump to your spot' });
  await jump.scrollIntoViewIfNeeded();
  await expect(next).not.toBeInViewport();
  await jump.click();
  await expect(next).toBeInViewport();
});

/** Most of the way across, as a slow finger turns no page before the middle: to the right for 1, to the left for -1. */
async function swipe(page: Page, direction: 1 | -1): Promise<void> {
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', distance?: number) => {
    const at = distance === undefined ? [] : [{ x: 200 + direction * (distance - 180), y: 150 }];
    return devtools.send('Input.dispatchTouchEvent', { type, touchPoints: at });
  };
  await touch('touchStart', 0);
  for (let distance = 20; distance <= 360; distance += 20) await touch('touchMove', distance);
  await touch('touchEnd');
  await devtools.detach();
}
