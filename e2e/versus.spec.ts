/*
 * Plays matches against bots and between two learners, over lines that are slow, cut or held back.
 * The fixture `budi` adds a second signed-in browser in the same server world; `openRoom`, `join`
 * and `meet` bring the two together, and `playOn` answers until the end. The helpers that slow or
 * hold the live line work by intercepting its WebSocket, so they must run before the page opens
 * that line. Which answers are right is mostly left to chance, so the tests compare the two
 * screens or accept any ending.
 */
import type { BrowserContext, Page } from '@playwright/test';

import { seed } from '../server/shared/learners';
import { kanaByChar } from '../src/core/text/kana-table';
import { test as base, expect, seen, sendPassword, signIn, type Server } from './fixtures';

/** Somebody to play with, in a browser of their own. */
const test = base.extend<{ budi: Page }>({
  // What stands before `use` runs ahead of the test and what follows runs after it, so a test
  // receives Budi signed in and his browser is closed at the end. The settings mark his
  // introductions as done, so none of them covers a match.
  budi: async ({ browser, server, world }, use) => {
    const context = await browser.newContext({ extraHTTPHeaders: { 'x-world': world } });
    const budi = await context.newPage();
    const onboardedAt = '2026-01-01T00:00:00.000Z';
    const completedTours = { welcome: onboardedAt, play: onboardedAt };
    const settings = { onboardedAt, completedTours };
    await server.set('learner', { email: 'budi@velunkora.test', settings });
    await budi.goto('/auth/login');
    await sendPassword(budi, 'budi@velunkora.test');
    // The page is handed over only after the form has gone, since leaving earlier could cut the
    // sign-in short.
    await expect(budi.getByLabel('Email')).toBeHidden();
    await use(budi);
    await context.close();
  },
});

/**
 * A plain text matches a part of the name, whatever its case, so several buttons may fit and the
 * first is taken. Pass a pattern with `^` where that is too loose.
 */
const press = (page: Page, name: string | RegExp) =>
  seen(page).getByRole('button', { name }).first().click();

/** Answers whatever is asked until the match is over. */
async function playOn(page: Page): Promise<void> {
  const answers = seen(page).getByRole('group', { name: 'Answer choices' }).getByRole('button');
  // Choices marked as disabled do not count, so between an answer and the next question there is
  // nothing to click.
  const open = answers.and(page.locator(':not([aria-disabled="true"])')).first();
  const end = seen(page).getByRole('button', { name: 'Back to Versus' });
  for (;;) {
    // Who is out of lives waits for the other.
    await expect(open.or(end).first()).toBeVisible({ timeout: 60_000 });
    // `isVisible` does not wait, which is enough here: the line above has already waited for a
    // choice or for the end.
    if (await end.isVisible()) return;
    // The short limit matters: a choice that closes under the click gives up after a second, and
    // the loop looks again at what is on the screen.
    await open.click({ timeout: 1000 }).catch(() => {}); // its time may just have run out
  }
}

/** Gives the code of the new room. */
async function openRoom(page: Page): Promise<string> {
  await page.goto('/play/versus');
  await press(page, 'Particle War');
  await press(page, 'Custom Room');
  // A code has six characters, capitals or digits from 2 to 9. `textContent` waits until the room
  // has been made and shows one.
  const code = seen(page).getByText(/^[A-Z2-9]{6}$/);
  return (await code.textContent()) ?? '';
}

async function join(page: Page, code: string): Promise<void> {
  // The code is typed in small letters with a space on either side, and has to be accepted like
  // that.
  await seen(page).getByLabel('Type the 6-character invite code').fill(` ${code.toLowerCase()} `);
  await press(page, 'Join');
}

/** Dewi opens a room, and Budi types its code. */
async function meet(dewi: Page, budi: Page): Promise<void> {
  const code = await openRoom(dewi);
  await budi.goto('/play/versus');
  await join(budi, code);
  await expect(seen(dewi).getByText('Budi')).toBeVisible();
  await expect(seen(budi).getByText('Dewi')).toBeVisible();
}

/** From now on each answer of the server takes three seconds, also over the live line. */
async function slowDown(server: Server, ...contexts: readonly BrowserContext[]): Promise<void> {
  // The fault wears off after the given number of answers, so it is set far higher than a match
  // needs.
  await server.set('faults', { path: '/api', delay: 3000, times: 1000 });
  for (const context of contexts) await slowLiveLine(context);
}

/**
 * Each direction is held for 1.5 seconds, which makes three for a message and its reply. Equal
 * delays keep the messages in order. A line that is already open is not affected.
 */
const slowLiveLine = (context: BrowserContext) =>
  context.routeWebSocket(/socket\.io/, (page) => {
    const line = page.connectToServer();
    page.onMessage((message) => void setTimeout(() => line.send(message), 1500));
    line.onMessage((message) => void setTimeout(() => page.send(message), 1500));
  });

/** The learner sees that their match has lost its line, until the returned function is called. */
async function cutLine(page: Page, server: Server): Promise<() => Promise<void>> {
  const strip = seen(page).getByText('Connection lost. Reconnecting to the match...');
  await page.context().setOffline(true); // else it may be back before anybody has looked
  // Being offline keeps a new line from coming up; the one that is open is closed from the
  // server's side.
  await server.set('cut-lines', {});
  await expect(strip).toBeVisible();
  // The caller decides when the line may return. The function waits until the strip has gone, so
  // the page is connected again when it ends.
  return async () => {
    await page.context().setOffline(false);
    await expect(strip).toBeHidden();
  };
}

/** A match that is found from now on is told only when the returned function is called. */
async function holdMatches(context: BrowserContext): Promise<() => void> {
  // A placeholder until the next statement: a promise runs its function at once, so `tell` is the
  // real one long before it is returned.
  let tell = () => {};
  const isTold = new Promise<void>((resolve) => (tell = resolve));
  // Already settled, so messages pass through until a match is found.
  let isFree = Promise.resolve();
  await context.routeWebSocket(/socket\.io/, (page) => {
    // Nothing listens on the page's side, so Playwright passes the page's own messages on to the
    // server by itself.
    const line = page.connectToServer();
    line.onMessage((message) => {
      // From the found match on, this message and those after it wait for the same promise. They
      // are released together in the order they came, so nothing overtakes the news of the match.
      if (String(message).includes('queue:matched')) isFree = isTold;
      void isFree.then(() => page.send(message));
    });
  });
  return tell;
}

test('a guest plays a bot to the end', async ({ page, server }) => {
  test.slow(); // ten questions, each with its time
  // Has to be set before the match is asked for, as the bot is made for that match.
  await server.set('quick-bots', {});
  await page.goto('/play/versus');
  await press(page, 'Bot Match');
  await expect(seen(page).getByRole('heading', { name: 'Question 1 of 10' })).toBeVisible();
  await playOn(page);
  // The answers are picked blindly, so any of the three endings is right.
  await expect(seen(page).getByRole('heading', { name: /Victory!|Defeat|Draw!/ })).toBeVisible();
  await press(page, 'Back to Versus');
  await expect(seen(page).getByRole('heading', { name: /^Versus mode/ })).toBeVisible();
});

test('what is answered while the line is cut counts once it is back', async ({ page, server }) => {
  await signIn(page);
  await page.goto('/play/versus');
  await press(page, 'Kana Blitz'); // whose time a busy machine does not use up
  await press(page, 'Bot Match');
  // It may already be there once more, for who hears the page.
  const kana = seen(page)
    .getByText(/^[ぁ-ヺ]$/)
    .first();
  // The table turns the shown character into what must be typed, for example か into "ka". The
  // question is read before the line is cut.
  const romaji = kanaByChar().get(await kana.innerText())?.romaji ?? '';
  const mendLine = await cutLine(page, server);
  // Typed without a line, so the page has to keep the answer and send it once it is connected
  // again.
  await seen(page).getByLabel('Type romaji...').fill(romaji);
  await page.keyboard.press('Enter');
  await mendLine();
  await expect(seen(page).getByRole('heading', { name: 'Question 2 of 40' })).toBeVisible();
  const own = seen(page).getByRole('listitem').filter({ hasText: 'You' });
  // The points in the learner's own row show that the late answer was counted, not merely that the
  // next question came.
  await expect(own).toContainText('10');
});

test('who gives up after the line was cut is not called back into the match', async ({
  page,
  server,
}) => {
  await signIn(page);
  await page.goto('/play/versus');
  await press(page, 'Bot Match');
  const question = seen(page).getByRole('heading', { name: /^Question/ });
  await expect(question).toBeVisible();
  const mendLine = await cutLine(page, server);
  // Cut and mended at once, so the page has already come back into the match once when the learner
  // gives it up.
  await mendLine();
  await press(page, 'Leave');
  await page.getByRole('dialog').getByRole('button', { name: 'Forfeit' }).click();
  await expect(seen(page).getByRole('button', { name: /^Bot Match/ })).toBeVisible();
  // Giving up must also end the match for the hub, which would otherwise offer the way back into
  // it.
  await expect(seen(page).getByText('You have a match in progress')).toBeHidden();
});

test('a room that waits for others is told on the page behind it, and covers nothing there', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signIn(page);
  await page.goto('/play/versus');
  await press(page, 'Custom Room');
  await expect(seen(page).getByText('Invite code', { exact: true })).toBeVisible();
  // Going back leaves the page of the room but not the room itself, which stays open on the
  // server.
  await page.goBack();
  const room = seen(page).getByRole('heading', { name: 'Your waiting room is open' });
  await expect(room).toBeInViewport();
  for (const name of [/^Quick Match/, /^Bot Match/, 'Choose a mode']) {
    const isFree = await seen(page)
      .getByRole('button', { name })
      .evaluate((button) => {
        button.scrollIntoView();
        const { left, top, height } = button.getBoundingClientRect();
        // Asks which element lies on top at a point near the button's upper left: with left 16,
        // top 200 and height 80 that is 40, 220. If it is the button or something inside it,
        // nothing covers it there.
        return button.contains(document.elementFromPoint(left + 24, top + height / 4));
      });
    // The name is compared along with the result so that a failure tells which button was covered.
    expect([name, isFree]).toEqual([name, true]);
  }
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await press(page, /^Quick Match/);
  const refusal = seen(page).getByText('Leave your waiting room first.');
  // With motion switched on again, the refusal and the notice of the room must both come to rest
  // wholly on the small screen.
  for (const reason of [refusal, room]) await expect(reason).toBeInViewport({ ratio: 1 });
});

// The page where the search began stays behind the first, and is gone on the second.
for (const place of ['Home', 'Leaderboard']) {
  test(`who looks at ${place} while a rival is looked for is called to the match`, async ({
    page,
  }) => {
    await signIn(page);
    // Before the page of the hub is opened, so that its line is one of those intercepted.
    const tellOfMatch = await holdMatches(page.context());
    await page.goto('/play/versus');
    await press(page, 'Quick Match');
    const search = seen(page).getByText('Searching for an opponent...');
    await expect(search).toBeVisible();
    await page.getByRole('navigation').getByText(place).click();
    await expect(search).toBeHidden();
    // The match is released only after the search has left the screen, so the call has to reach
    // her on the other page.
    tellOfMatch();
    const call = page.getByRole('button', { name: 'Play your match now' });
    await call.click();
    await expect(seen(page).getByRole('heading', { name: /^Question 1/ })).toBeVisible();
    await expect(call).toBeHidden();
  });
}

test('the page of a match comes while a rival is still looked for', async ({ page }) => {
  await signIn(page);
  // The returned function is dropped, so the match is never told here. The code of its page must
  // be fetched because of the search alone.
  await holdMatches(page.context());
  await page.goto('/play/versus');
  // Waiting starts before the button is pressed, else a quick request could be missed. The dashes
  // stand around a part of the name that changes with the build.
  const code = page.waitForRequest(/match-screen-[^/]+\.js/, { timeout: 90_000 });
  await press(page, 'Quick Match');
  await code;
});

test('two learners race, one loses the line and comes back', async ({
  page: dewi,
  budi,
  server,
}) => {
  test.slow();
  await signIn(dewi);
  await meet(dewi, budi);
  await press(budi, 'Ready up');
  await press(dewi, 'Ready up');
  const question = /Question \d+ of 12/;
  for (const page of [dewi, budi]) {
    await expect(seen(page).getByRole('heading', { name: question })).toBeVisible();
  }

  // Unlike in `cutLine`, nobody goes offline, so Dewi's page can connect again by itself while
  // Budi's starts afresh.
  await server.set('cut-lines', {});
  await budi.reload();
  await expect(seen(budi).getByRole('heading', { name: question })).toBeVisible();
  // Both play at the same time, because each question is shared and one player alone would hold up
  // the other.
  await Promise.all([playOn(dewi), playOn(budi)]);
  const scores = (page: Page) => seen(page).getByRole('listitem').allTextContents();
  // The rows are compared as whole texts and in order, so both screens must agree on the places
  // and the points.
  expect(await scores(dewi)).toEqual(await scores(budi));
  const menus = seen(dewi).getByRole('listitem').getByRole('button');
  // This check fails if the locator finds more than one button, so it also proves that a single
  // row has a menu.
  await expect(menus).toHaveAccessibleName('More for Budi'); // and none for herself
});

test('who is banned in a match is out of it at once, and both are told', async ({
  page: dewi,
  budi,
  server,
}) => {
  await signIn(dewi);
  await meet(dewi, budi);
  for (const page of [budi, dewi]) await press(page, 'Ready up');
  await expect(seen(budi).getByRole('heading', { name: /^Question/ })).toBeVisible();
  // No end date is given, so the ban has none.
  const block = { kind: 'BANNED', expiresAt: null, reason: 'Spam' };
  // Set on the server in the middle of the match. Neither page is loaded again, so the news must
  // come over the live line.
  await server.set('learner', { email: 'budi@velunkora.test', block });
  await expect(seen(budi).getByText(/This account is banned/)).toBeVisible();
  await expect(seen(dewi).getByText('Budi left the match.', { exact: true })).toBeVisible();
});

test('on a line that takes three seconds two learners meet, play and see the same result', async ({
  page: dewi,
  budi,
  server,
}) => {
  test.slow();
  await signIn(dewi);
  // After the sign-in, which need not be slow, and before `meet`, which opens the pages whose
  // lines are to be delayed.
  await slowDown(server, dewi.context(), budi.context());
  await meet(dewi, budi);
  // She looks for a word while she waits, and is called back.
  await press(dewi, 'Ready up');
  await dewi.goBack();
  await dewi.getByRole('navigation').getByText('Home').click();
  // Budi gets ready only when she is on another page, so the match starts while she is away and
  // has to call her back.
  await press(budi, 'Ready up');
  await dewi.getByRole('button', { name: 'Play your match now' }).click();
  await Promise.all([playOn(dewi), playOn(budi)]);
  const resultOf = async (page: Page) => ({
    ending: await seen(page)
      .getByRole('heading', { name: /Victory|Defeat|Draw/ })
      .textContent(),
    scores: await seen(page).getByRole('listitem').allTextContents(),
  });
  // Read after both have finished, so that neither result can still change.
  const [hers, his] = [await resultOf(dewi), await resultOf(budi)];
  expect(hers.scores).toEqual(his.scores);
  // A win on one side needs a defeat on the other, and a draw must be one for both. Two victories
  // would fail.
  const oneOf = [
    ['Victory!', 'Defeat'],
    ['Defeat', 'Victory!'],
    ['Draw!', 'Draw!'],
  ];
  expect(oneOf).toContainEqual([hers.ending, his.ending]);
});

test('who has left their room open is told so on a slow line, and called when a friend comes', async ({
  page: dewi,
  budi,
}) => {
  test.slow();
  await signIn(dewi);
  // The two rooms are opened one after the other, before any line is slowed, and both are still
  // open when she types his code.
  const [hers, his] = [await openRoom(dewi), await openRoom(budi)];
  await slowLiveLine(dewi.context());
  // Loading the page anew opens a new line, which now runs through the delay.
  await dewi.goto('/play/versus');
  await join(dewi, his);
  await expect(seen(dewi).getByText('Leave your waiting room first.')).toBeVisible();
  // The refused code must leave her on the hub instead of taking her into his room.
  await expect(dewi).toHaveURL(/versus$/);

  await dewi.goto('/');
  // He has to give up his own room first, or he would be refused as she was.
  await press(budi, 'Leave');
  await budi.getByRole('dialog').getByRole('button', { name: 'Leave' }).click();
  await join(budi, hers);
  const call = dewi.getByText('Budi is here to play');
  await expect(call).toBeVisible({ timeout: 90_000 }); // asked for from time to time
  await dewi.getByRole('button', { name: 'Open', exact: true }).click();
  await expect(seen(dewi).getByText('Budi')).toBeVisible();
  await expect(call).toBeHidden();
});

test('whoever is alone in the line plays a bot, and the hub tells how it went', async ({
  page,
  server,
}) => {
  test.slow();
  // Nine quick matches are one short of the ten that open ranked play. The match played below is
  // the tenth, and afterwards the ranked button is enabled.
  const career = { mmr: 1000, rankedPlayed: 0, quickPlayed: 9, matches: [] };
  const versus = { ...career, favourites: [], xpToday: { date: '', xp: 0 } };
  await server.set('learner', { email: seed.email, parts: { versus } });
  // Fixes what kind of match comes up, as the history is searched for "Speed Quiz" at the end.
  await server.set('quick-mode', { mode: 'speedQuiz' });
  await server.set('quick-bots', {});
  await signIn(page);
  await page.goto('/play');
  await expect(seen(page).getByText('Ranked opens after 10 Quick Matches.')).toBeVisible();
  await press(page, 'Versus');
  await expect(seen(page).getByText('Ranked opens after 1 Quick Match.')).toBeVisible();
  await press(page, 'Quick Match');
  await expect(seen(page).getByRole('heading', { name: 'Question 1 of 10' })).toBeVisible();
  await playOn(page);
  // Taken while the result is still on the screen, because the next press leaves it.
  const players = await seen(page).getByRole('listitem').allTextContents();
  await press(page, 'Back to Versus');
  await expect(seen(page).getByRole('button', { name: /^Ranked/ })).toBeEnabled();

  await page.goto('/play');
  await expect(seen(page).getByText('Placement matches')).toBeVisible();
  await expect(seen(page).getByText(/^(5|15)$/)).toBeVisible();
  // Takes the number at the end of each row, with its commas: rows ending in 1,250 and 980 give
  // "1,250 - 980", the text the hub must show.
  const scores = players.map((player) => player.match(/[\d,]+$/)?.[0]);
  await expect(seen(page).getByText(scores.join(' - '))).toBeVisible();
  await press(page, 'History');
  await expect(seen(page).getByText(/(Win|Loss|Draw) Speed Quiz/)).toBeVisible();
  // Set once the history has been shown, so just the request for another mode fails. Nine failures
  // in store mean that a few further tries by the page fail too.
  await server.set('faults', { path: '/api/versus/history', status: 500, times: 9 });
  await press(page, 'Kana Blitz');
  await expect(seen(page).getByText('Something went wrong')).toBeVisible();
});
