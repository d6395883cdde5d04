import type { Page } from '@playwright/test';

import { expect, holdTime, keptOnDevice, seen, signIn, test, type Server } from './fixtures';

const push = '/api/sync/push';

/** Turns the card over and calls it remembered. */
async function remember(page: Page): Promise<void> {
  await page.keyboard.press('Space');
  await page.getByRole('button', { name: /^Good/ }).click();
}

const progressOf = (page: Page) => seen(page).getByRole('heading', { name: / of / });

async function startWords(page: Page): Promise<void> {
  await signIn(page);
  await page.goto('/flashcard?deck=words');
  await expect(progressOf(page)).toHaveText(/^0 of /);
}

/** The reviews that have reached the server, however often they were sent. */
async function reviewsAt(server: Server): Promise<number> {
  const batches = await server.received(push);
  const ids = batches.flatMap(({ body }) =>
    (body as { entries: { clientMutationId: string }[] }).entries.map(
      (one) => one.clientMutationId,
    ),
  );
  return new Set(ids).size;
}

test('a day of study begins online and goes on in a tunnel', async ({ page, context, server }) => {
  await signIn(page);
  await page.getByRole('button', { name: /^Reviews due/ }).click();
  await page.getByRole('button', { name: 'Review all decks' }).click();
  await expect(progressOf(page)).toHaveText(/^0 of /);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);
  await expect.poll(() => reviewsAt(server)).toBe(1);

  await keptOnDevice(page);
  await context.setOffline(true);
  await page.reload();
  await page.getByRole('button', { name: 'Review all decks' }).click();
  await expect(progressOf(page)).toHaveText(/^0 of /);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);
  await remember(page);
  await expect(page.getByText('2 reviews are waiting for a connection')).toBeVisible();
  await page.getByRole('button', { name: 'End session' }).click();
  await page.getByRole('button', { name: 'Leave' }).click();
  await expect(page.getByRole('heading', { name: 'Flashcards' })).toBeVisible();
  const waiting = seen(page).getByText('2 reviews are waiting for a connection');
  await expect(waiting).toHaveCount(1);
  expect(await reviewsAt(server)).toBe(1);

  await context.setOffline(false);
  await expect.poll(() => reviewsAt(server)).toBe(3);
  await expect(waiting).toHaveCount(0);
});

test('who has just signed in can study in a tunnel', async ({ page, context, server }) => {
  await signIn(page);
  await keptOnDevice(page);
  const fetched = async () => (await server.received('/api/sync/pull')).length;
  await expect.poll(fetched).toBeGreaterThan(3);
  await context.setOffline(true);
  await page.getByRole('button', { name: /^Reviews due/ }).click();
  await page.getByRole('button', { name: 'Review all decks' }).click();
  await expect(progressOf(page)).toHaveText(/^0 of /);
});

for (const [which, deck, last] of [
  ['a review', 'words', 1],
  ['the last one of a session', 'grammar', 3],
] as const) {
  test(`${which} that was counted is kept, also when the tab is closed at once`, async ({
    page,
    context,
    server,
  }) => {
    await signIn(page);
    await page.goto(`/flashcard?deck=${deck}`);
    await page.route(`**${push}`, (route) => route.abort()); // only the device can know of it
    for (let count = 0; count < last; count++) {
      await expect(progressOf(page)).toHaveText(new RegExp(`^${count} of `));
      if (count === last - 1) await page.evaluate(slowStore);
      await remember(page);
    }
    await expect(progressOf(page)).toHaveText(new RegExp(`^${last} of `));
    await page.close();
    expect(await reviewsAt(server)).toBe(0);

    const next = await context.newPage();
    await next.goto('/');
    await expect.poll(() => reviewsAt(server)).toBe(last);
  });
}

/** As on a busy machine. */
function slowStore(): void {
  type Post = (this: Worker, message: unknown) => void;
  const post = Reflect.get(Worker.prototype, 'postMessage') as Post;
  Worker.prototype.postMessage = function (this: Worker, message: unknown) {
    setTimeout(() => post.call(this, message), 2000);
  };
}

test('cards are turned and graded by keyboard, and each is read aloud in its turn', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await signIn(page);
  await page.goto('/flashcard');
  const start = page.getByRole('button', { name: 'Review all decks' });
  await expect(start).toBeVisible();
  await page.getByRole('button', { name: 'More', exact: true }).press('Tab');
  await expect(page.getByRole('button', { name: 'Statistics' })).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(start).toBeFocused();
  await page.keyboard.press('Enter');
  const readAloud = page.locator('[data-place=top] :focus');
  await expect(readAloud).toBeVisible();
  for (const key of ['Space', '3', 'Space']) {
    const isTurned = key === 'Space';
    await page.keyboard.press(key);
    await expect(
      page.getByText(isTurned ? 'Keys 1 to 4 grade' : 'Press Space to see the answer'),
    ).toBeVisible();
    await expect(readAloud).toBeVisible();
  }
});

test('a link to a deck waits on a new device until its cards are there', async ({
  page,
  server,
}) => {
  await server.set('faults', { path: '/api/flashcard/hub', status: 500, times: 50 });
  await server.set('faults', { path: '/api/sync/pull', delay: 1500, times: 3 });
  await signIn(page);
  await page.goto('/flashcard?deck=grammar');
  await expect(progressOf(page)).toHaveText(/^0 of /);
});

test('above the keyboard of a phone a typed answer is checked, and then graded', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/settings');
  await seen(page).locator('[data-setting="set-grammar-input"]').getByRole('button').click();
  await page.getByRole('dialog').getByRole('button', { name: /^Type/ }).click();
  await page.goto('/flashcard?deck=grammar');
  const field = seen(page).getByRole('textbox');
  await field.fill('x');
  await page.setViewportSize({ width: 400, height: 400 });
  const check = seen(page).getByRole('button', { name: 'Check' });
  await expect(check).toBeInViewport({ ratio: 1 });
  await check.dblclick({ position: { x: 100, y: 40 } }); // the second press is no grade
  await expect(seen(page).getByRole('button', { name: /^Again/ })).toBeInViewport({ ratio: 1 });
  await expect(progressOf(page)).toHaveText(/^0 of /);
});

test.describe('a grade is taken back', () => {
  const undo = async (page: Page) => {
    await holdTime(page, async () => {
      await page.getByRole('button', { name: 'Undo' }).click();
      await expect(page.getByText('Review undone. That card is back.')).toBeVisible();
    });
    await expect(progressOf(page)).toHaveText(/^0 of /);
  };

  test('before it was sent', async ({ page, context, server }) => {
    await startWords(page);
    await keptOnDevice(page);
    await expect(progressOf(page)).toHaveText(/^0 of /);
    await context.setOffline(true);
    await remember(page);
    await undo(page);
    await context.setOffline(false);
    await remember(page);
    await expect.poll(() => reviewsAt(server)).toBe(1);
    expect(await server.received('/api/flashcard/undo')).toEqual([]);
  });

  test('while it is being sent', async ({ page, server }) => {
    await startWords(page);
    await server.set('faults', { path: push, delay: 700 });
    const sending = page.waitForRequest((request) => request.url().endsWith(push));
    await remember(page);
    await sending;
    await undo(page);
    await expect.poll(() => server.received('/api/flashcard/undo')).toHaveLength(1);
  });

  test('after the server has refused it', async ({ page, server }) => {
    await startWords(page);
    await page.route(`**${push}`, async (route) => {
      const { entries } = route.request().postDataJSON() as { entries: object[] };
      const results = entries.map((entry) => ({
        ...entry,
        status: 'rejected',
        error: 'CARD_NOT_FOUND',
      }));
      const data = { results, serverTime: new Date().toISOString() };
      await route.fulfill({ json: { ok: true, data } });
    });
    await remember(page);
    await expect(page.getByText("1 change wasn't accepted")).toBeVisible();
    await undo(page);
    expect(await server.received('/api/flashcard/undo')).toEqual([]);
  });
});

test.describe('with a finger', () => {
  test.use({ hasTouch: true });

  test('a card is graded by a swipe to each side', async ({ page, server }) => {
    await startWords(page);
    await page.getByRole('button', { name: 'Swipe to grade' }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Swipe to grade' }).click();
    await expect(page.getByRole('dialog')).toBeHidden();
    const directions = { again: [-1, 0], good: [1, 0], easy: [0, -1], hard: [0, 1] } as const;
    for (const [index, direction] of Object.values(directions).entries()) {
      await page.locator('[data-place=top]').click();
      await expect(page.getByText('Left is Again, down is Hard')).toBeVisible();
      await atRest(page);
      await swipe(page, direction);
      await expect(progressOf(page)).toHaveText(new RegExp(`^${index + 1} of `));
    }
    await expect.poll(() => reviewsAt(server)).toBe(4);
    const batches = await server.received(push);
    const grades = batches.flatMap(({ body }) =>
      (body as { entries: { payload: { grade: string } }[] }).entries.map(
        (one) => one.payload.grade,
      ),
    );
    expect(Array.from(new Set(grades))).toEqual(Object.keys(directions));
  });
});

/** Until the card has turned: no finger is faster. */
const atRest = (page: Page) =>
  page.evaluate(async () => {
    await Promise.allSettled(document.getAnimations().map((animation) => animation.finished));
  });

/**
 * As the system reports it: the page may lose the finger to the browser's own scrolling. Nothing is waited for in
 * between: on a busy machine the finger would rest, and open the dictionary.
 */
async function swipe(page: Page, [x, y]: readonly [number, number]): Promise<void> {
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', distance?: number) => {
    const at = distance === undefined ? [] : [{ x: 200 + x * distance, y: 400 + y * distance }];
    return devtools.send('Input.dispatchTouchEvent', { type, touchPoints: at });
  };
  const sent = [touch('touchStart', 0)];
  for (let distance = 15; distance <= 150; distance += 15) sent.push(touch('touchMove', distance));
  await Promise.all([...sent, touch('touchEnd')]);
  await devtools.detach();
}

for (const [width, height] of [
  [844, 390],
  [592, 336],
] as const) {
  test(`a phone on its side, ${width} wide, shows the whole card and its grades`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height });
    await startWords(page);
    await page.keyboard.press('Space');
    const level = seen(page).locator('[data-revealed="true"]').getByText('N5', { exact: true });
    await expect(level.last()).toBeInViewport({ ratio: 1 }); // the last line of the answer
    await expect(page.getByRole('button', { name: /^Easy/ })).toBeInViewport({ ratio: 1 });
  });
}

test('nobody has to wait for the cards', async ({ page }) => {
  await signIn(page);
  await page.goto('/kana');
  const start = page.getByRole('button', { name: 'Review kana' });
  await start.waitFor();
  await page.route('**/api/flashcard/queue*', () => {}); // never answered
  await holdTime(page, async () => {
    await start.click();
    await expect(seen(page).getByRole('heading', { name: 'Loading...' })).toBeVisible();
    await page.goBack();
    await expect(start).toBeVisible();
  });
});

test('a session waits while a word is looked up, also when another one is begun meanwhile', async ({
  page,
}) => {
  await startWords(page);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);
  await page.mouse.move(200, 400);
  await page.mouse.down(); // and held
  await expect(page).toHaveURL(/dictionary/);
  await page.mouse.up();
  await page.getByRole('button', { name: 'More', exact: true }).click();
  await page.getByRole('dialog').getByText('Kana', { exact: false }).first().click();
  await seen(page).getByRole('button', { name: 'Review kana' }).click();
  await expect(progressOf(page)).toHaveText(/^0 of /);
  await seen(page).getByRole('button', { name: 'End session' }).click();
  await page.getByRole('navigation', { name: 'Main' }).getByText('Review').click();
  await expect(page).toHaveURL(/dictionary/);
  await page.goBack();
  await expect(progressOf(page)).toHaveText(/^1 of /);
});

test('who goes back before the entry of a card has come is at the card', async ({ page }) => {
  await page.route(/word-entry-page-\w+\.js/, () => {}); // never answered
  await startWords(page);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);
  await holdTime(page, async () => {
    await page.mouse.move(200, 400);
    await page.mouse.down(); // and held
    await expect(page).toHaveURL(/dictionary/);
    await page.mouse.up();
    await page.goBack();
    await expect(page).toHaveURL(/flashcard/);
  });
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^2 of /);
});

test('what is studied on one device is done on the other', async ({ page, browser, world }) => {
  const due = (one: Page) => one.getByRole('region', { name: 'Kana' }).getByText(/\d+ due/);
  const context = await browser.newContext({ extraHTTPHeaders: { 'x-world': world } });
  const other = await context.newPage();
  await signIn(other);
  await other.goto('/kana');
  const before = Number.parseInt(await due(other).innerText(), 10);

  await signIn(page);
  await page.goto('/kana');
  await page.getByRole('button', { name: 'Review kana' }).click();
  await expect(progressOf(page)).toHaveText(/^0 of /);
  await remember(page);
  await expect(progressOf(page)).toHaveText(/^1 of /);

  await expect(async () => {
    await other.reload();
    await expect(due(other)).toHaveText(`${before - 1} due`, { timeout: 10_000 });
  }).toPass();
  await context.close();
});
