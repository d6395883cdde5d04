/*
 * Plays the daily claim through the whole app, with a test learner, their device and a server that
 * can be told to fail. Each test starts on the page with the pack already opened, and then presses
 * buttons and waits for text as a learner would. `learner` and `screen` are shared with the
 * `answer` helper, so a test that needs an unopened pack or a new run replaces them and goes on
 * with the new ones.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { day } from '../../core/data/stores/test-cards';
import { matchesAnswerHash } from '../../core/text/answer-hash';
import { dailyClaimControllerProvider } from './daily-claim-controller';
import { currentCard } from './daily-claim-state';

let learner: TestLearner;
let screen: Awaited<ReturnType<typeof openScreen>>;

beforeEach(async () => {
  // Only Date is faked. Timers stay real, so waiting for the screen does not hang.
  vi.useFakeTimers({ toFake: ['Date'] }); // the server's clock
  learner = await TestLearner.signedIn(dewi);
  screen = await openScreen(learner, '/daily-claim');
  await screen.press("Open today's pack");
});
afterEach(() => void vi.useRealTimers());

/** Presses a choice that is right or wrong, and was not pressed before. */
async function answer(isRight: boolean) {
  // The card is taken from the controller, since the page does not show which choice is right.
  const card = currentCard(learner.container.read(dailyClaimControllerProvider));
  // Without a current card there are no choices, so nothing is pressed and the next expectation of
  // the test fails.
  const { nonce = '', correctToken: token = '', choices = [] } = card ?? {};
  const names = screen.names('button');
  for (const [at, { senseId, text }] of choices.entries()) {
    // Buttons are found by letter and text, such as "B" followed by the second choice. A choice
    // whose button no longer starts that way is skipped, which sends a second wrong try to another
    // choice.
    const name = names.find((one) => one.startsWith(`${'ABCD'[at]} ${text}`));
    // A choice is right when the hash of its sense id matches the token of the card. Comparing
    // that with `isRight` lets one loop look for either kind.
    const isMeant = matchesAnswerHash({ nonce, token }, String(senseId)) === isRight;
    if (isMeant && name) return screen.press(name);
  }
}

// The first card is lost with two wrong tries and the other four are claimed at once, which makes
// the 4 of 5 in the results.
test('a card has two tries, and the pack ends with what it has brought', async () => {
  expect(screen.text).toMatch(/Card 1 of 5 .* 2 attempts left/);
  await answer(false);
  await screen.see(/Not that one\. One attempt left\. .* 1 attempt left/);
  await answer(false);
  await screen.see(/No attempts left .* Out of attempts\. The answer was \w/);
  expect(screen.text).toMatch(/Wrong .* Wrong/);
  for (let card = 2; card <= 5; card++) {
    await screen.press('Next card');
    // The tries belong to the card: the next one starts with 2 again, although the first has used
    // up both.
    expect(screen.text).toMatch(new RegExp(`Card ${card} of 5 .* 2 attempts left`));
    await answer(true);
    await screen.see(/Claimed .* \+\d+ XP/);
  }
  await screen.press('See results');
  await screen.see(/4 of 5 cards claimed\. .* Today's new words .* Worth another look/);
  await screen.press('Back to daily claim');
  await screen.see(/Done for today .* 5 of 5 today/);
  await screen.press('Review now');
  expect(screen.location).toBe('/flashcard');
});

test('an answer that is given in a tunnel is judged behind it', async () => {
  learner.goTo('none');
  await answer(true);
  await screen.see('The result comes as soon as Velunkora can be reached.');
  learner.goTo('wifi');
  await screen.see(/Claimed .* \+\d+ XP/);
  // The text about the waiting answer has to go once the result is there.
  expect(screen.text).not.toContain('Saved on this device');
});

test('a card that was answered in an earlier run is done, once the server has heard of it', async () => {
  learner.goTo('none');
  await answer(true);
  await screen.see('Saved on this device');
  await learner.open();
  // The fault is set while the learner is still offline. Otherwise the kept answer could arrive
  // before the day is read, and "0 of 5 today" would never be seen.
  await learner.device.tellServer('faults', { path: '/api/daily-claim/answer', status: 503 });
  learner.goTo('wifi');
  screen = await openScreen(learner, '/daily-claim');
  await screen.see('0 of 5 today');
  await screen.pass(60_000);
  await screen.see('1 of 5 today');
});

test('on a slow line nobody is told to look for a signal', async () => {
  // The request gets out but its reply is held back until `arrive` is called. That is a slow line,
  // not a missing one, and the text must differ from the one in the tunnel.
  const arrive = learner.device.holdAnswers();
  await answer(true);
  await screen.pass(3000);
  await screen.see('Saved on this device The result comes in a moment.');
  arrive();
  await screen.see(/Claimed .* \+\d+ XP/);
});

test('nobody waits a moment for an answer that the server will not take today', async () => {
  const body = { ok: false, error: 'QUOTA_EXHAUSTED', code: 'QUOTA_EXHAUSTED' };
  // Nine refusals leave room for repeated sending during the minute that passes below.
  const fault = { path: '/api/daily-claim/answer', status: 429, times: 9, body };
  await learner.device.tellServer('faults', fault);
  await answer(true);
  await screen.pass(60_000);
  await screen.see('Saved on this device The result comes once the server can take it.');
});

test('the next day brings a pack to who has left the page open', async () => {
  await screen.back();
  await screen.see(/Carry on 0 of 5 today Resets in \d/);
  // The system time and the clock of the device move on together. The device is set second, since
  // it takes the time that has just been moved.
  vi.setSystemTime(Date.now() + day);
  learner.device.clock.set(Date.now());
  await screen.see(/5 new words inside .* Open today's pack/);
});

test('the day is told as it stands, and has a button while there is something to do', async () => {
  const { server } = learner.device;
  const [open, goOn] = ["Open today's pack", 'Carry on'];
  // In this loop `day` is the part of the reply that a row changes, not the imported length of a
  // day.
  for (const [day, words, button] of [
    [{ remaining: 1 }, '1 new word inside', open],
    [{ remaining: 2, quota: 20 }, /2 new words inside .* 7 of 20 today/, open],
    [{ remaining: 0, pack: { cards: [{}] } }, /1 card left .* 5 of 5 today/, goOn],
    [{ remaining: 0, pack: { cards: [{}, {}] } }, '2 cards left', goOn],
    [{ remaining: 3, exhausted: true }, 'Collection complete', null],
    [{ remaining: 0 }, 'Done for today', null],
  ] as const) {
    // Takes back the reply of the row before, which was set for nine requests and would otherwise
    // still be given.
    await server.request('/test', { method: 'DELETE' });
    // The 7 claimed words are more than the quota of 5 on purpose: the page caps them at "5 of 5
    // today", while the row with a quota of 20 shows "7 of 20 today".
    const body = { ok: true, data: { quota: 5, claimedToday: 7, ...day } };
    const path = '/api/daily-claim/today';
    // A fault with status 200 serves as a prepared answer here.
    await learner.device.tellServer('faults', { path, status: 200, times: 9, body });
    await screen.back();
    await screen.visit('/daily-claim');
    await screen.see(words);
    // The whole list is compared, so a row with null proves that no button but Back is left.
    expect(screen.names('button')).toEqual(['Back', ...(button ? [button] : [])]);
  }
});

test('a pack without a slip is praised, and leads on to the reviews', async () => {
  for (let card = 1; card <= 5; card++) {
    await answer(true);
    // The fifth card has no next one, so its button leads to the results.
    await screen.press(card < 5 ? 'Next card' : 'See results');
  }
  await screen.see(/5 of 5 cards claimed\. .*Nothing from this pack needs another look/);
  // There is no "XP" behind the 10, because the total above already names the unit.
  await screen.see(/\+10 for finishing the pack/);
  expect(screen.text).not.toContain('Worth another look');
  for (const [name, place] of [
    ['Review now', '/flashcard'],
    ['Continue to Learn', '/learn'],
  ] as const) {
    await screen.press(name);
    expect(screen.location).toBe(place);
    // Each button leaves the page, so the finished pack is visited again before the next one is
    // tried.
    await screen.visit('/daily-claim');
  }
  await screen.press('Back to daily claim');
  await screen.see("Today's words");
  await screen.press('See collection');
  expect(screen.location).toBe('/collection');
});

test('an answer that cannot be kept is given again', async () => {
  // Keeping the answer on the device fails, and there is no connection either, so the answer has
  // nowhere to go.
  learner.broken.insertOutboxEntry = () => Promise.reject(new Error('full'));
  learner.goTo('none');
  await answer(true);
  await screen.see('Answer not saved.');
  expect(screen.text).not.toContain('XP');
  // Removing the override lets entries be kept again, so the second try can succeed.
  delete learner.broken.insertOutboxEntry;
  learner.goTo('wifi');
  await screen.press('Try again');
  await screen.see(/Claimed .* \+\d+ XP/);
});

test('a pack is not opened without a connection, and a day that failed is asked for again', async () => {
  // A new learner, because the pack of the first has been opened before the test begins.
  learner = await TestLearner.signedIn(dewi);
  const path = '/api/daily-claim/today';
  await learner.device.tellServer('faults', { path, status: 400, times: 9 });
  screen = await openScreen(learner, '/daily-claim');
  // Clears the rest of the nine faults, so that trying again reaches a working server.
  await learner.device.server.request('/test', { method: 'DELETE' });
  await screen.press('Try again');
  learner.goTo('none');
  await screen.press("Open today's pack");
  await screen.see('Opening a pack and answering its cards need a connection.');
  learner.goTo('wifi');
  await screen.press('Try again');
  await screen.see('Card 1 of 5');
});

test('a pack that the server cannot open now says why', async () => {
  learner = await TestLearner.signedIn(dewi);
  screen = await openScreen(learner, '/daily-claim');
  // No `times` is given: the first press meets the fault and the second gets through.
  const closed = { status: 503, body: { ok: false, error: 'MAINTENANCE' } };
  await learner.device.tellServer('faults', { path: '/api/daily-claim/open', ...closed });
  await screen.press("Open today's pack");
  await screen.see('Maintenance in progress');
  await screen.press('Try again');
  await screen.see('Card 1 of 5');
});
