/*
 * Runs the daily claim through its real controller against a test learner, whose device can lose
 * its network, lose or hold replies and report what the server received. Each test starts in a
 * freshly opened pack at its first card. Most steps go through settle, which lets the work they
 * set off come to rest before the state is checked. The ids the answers were sent under show
 * whether one was sent again or a new one was made. The last two tests need no session and check
 * the reading of replies and the text of the countdown.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { TestLearner } from '../../core/account/test-learner';
import { noticeProvider } from '../../core/design/overlay/notices';
import { matchesAnswerHash } from '../../core/text/answer-hash';
import { dailyClaimControllerProvider, type DailyClaimController } from './daily-claim-controller';
import { canAnswer, currentCard, isWaiting } from './daily-claim-state';
import { dailyClaimTodayReader } from './data/daily-claim-replies';
import { dailyClaimRepositoryProvider } from './data/daily-claim-repository';
import { resetText } from './reset-countdown';

let learner: TestLearner;
/**
 * Assigned again by tests that open the app anew. The helpers read it when they are called, so
 * they follow the new controller.
 */
let claim: DailyClaimController;

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn();
  claim = controlOf(learner);
  await learner.settle(claim.load());
  await learner.settle(claim.openTodaysPack());
  expect(claim.state).toMatchObject({ stage: 'session', cardIndex: 0 });
});

function controlOf({ container }: TestLearner) {
  container.listen(dailyClaimControllerProvider, () => {});
  return container.control(dailyClaimControllerProvider);
}

/**
 * Finds a right or a wrong choice as the app can, by hashing each sense id with the nonce of the
 * card and comparing it with the token. The place picks among several that fit: choice(false, 1)
 * is the second wrong one. It gives 0 where none fits.
 */
function choice(isRight: boolean, place = 0): number {
  const { nonce = '', correctToken: token = '', choices = [] } = currentCard(claim.state) ?? {};
  const isMeant = (id: number) => matchesAnswerHash({ nonce, token }, String(id)) === isRight;
  return choices.map(({ senseId }) => senseId).filter(isMeant)[place] ?? 0;
}

const answer = (isRight = true, place = 0) => learner.settle(claim.answer(choice(isRight, place)));

const notice = () => learner.container.read(noticeProvider)?.text.en;

/**
 * One id for each request that arrived, repeats included. Tests compare the length to count
 * requests and the size of a set to count different answers.
 */
const sentIds = async () =>
  (await learner.device.received('/api/daily-claim/answer')).map(
    ({ body }) => (body as { clientMutationId: string }).clientMutationId,
  );

test('a card has two tries, and a choice can be tried once', async () => {
  await answer(false);
  expect(claim.state).toMatchObject({ verdict: 'missed', chosenSenseId: null });
  // Picks the same wrong choice as before, which is already in wrongPicks, so no second request
  // leaves.
  await answer(false);
  expect(await sentIds()).toHaveLength(1);
  // The card is still sealed after one miss, so next leaves the state as it was.
  claim.next();
  expect(claim.state.cardIndex).toBe(0);
  // The second wrong choice uses up the last try. The card is revealed and brings no XP, so the
  // sum stays at the 0 of a fresh pack.
  await answer(false, 1);
  expect(claim.state).toMatchObject({
    verdict: 'revealed',
    correctSenseId: choice(true),
    xpTotal: 0,
  });
  expect(new Set(await sentIds()).size).toBe(2);
  claim.next();
  expect(claim.state).toMatchObject({ cardIndex: 1, verdict: null, wrongPicks: new Set() });
});

test('the last card brings the summary, with the bonus in its XP', async () => {
  let sum = 0;
  for (let card = 0; card < 5; card++) {
    await answer();
    // Has to be read before next. It holds the XP of the card alone, without the bonus.
    sum += claim.state.lastXpEarned;
    claim.next();
  }
  expect(claim.state).toMatchObject({
    stage: 'summary',
    correctRun: 5,
    completion: { accuracy: 1 },
  });
  // The 10 is the bonus of the completed pack, which is added to the sum along with the XP of the
  // last card.
  expect(claim.state.xpTotal).toBe(sum + 10);
  await learner.settle(claim.backToHub());
  expect(claim.state.today).toMatchObject({ doneForToday: true, claimedToday: 5 });
});

test('a pack that is continued later ends with all that it has earned', async () => {
  await answer();
  const earned = claim.state.lastXpEarned;
  await learner.open();
  // Opening the app again needs its controller fetched again; the old one belongs to the earlier
  // container.
  claim = controlOf(learner);
  await learner.settle(claim.load());
  await learner.settle(claim.openTodaysPack());
  await answer();
  expect(claim.state.xpTotal).toBe(earned + claim.state.lastXpEarned);
});

test('a pack that is continued has no sum where nobody tells what its first cards have earned', async () => {
  // The reply has no xpEarned while card 1 is already claimed, so the sum is unknown and stays
  // null, not 0. Card 2 has no status and reads as sealed, which makes index 1 the place to begin.
  const data = { pack: { cards: [{ cardId: 1, status: 'claimed' }, { cardId: 2 }] } };
  const told = { path: '/api/daily-claim/today', status: 200, body: { ok: true, data } };
  await learner.device.tellServer('faults', told);
  await learner.settle(claim.backToHub());
  await learner.settle(claim.openTodaysPack());
  expect(claim.state).toMatchObject({ stage: 'session', cardIndex: 1, xpTotal: null });
});

test('a day that could not be read in a tunnel is read behind it', async () => {
  learner.goTo('none');
  await learner.open();
  claim = controlOf(learner);
  await learner.settle(claim.load());
  expect(claim.state.stage).toBe('failed');
  learner.goTo('wifi');
  // Nothing calls load here: the return of the network alone has to bring the day.
  await learner.settle();
  expect(claim.state).toMatchObject({ stage: 'hub', today: { hasOpenCards: true } });
});

test('a guess made in a tunnel counts behind it, also for who has left the pack meanwhile', async () => {
  learner.goTo('none');
  await answer();
  // The learner is back at the hub before the answer can leave, so it must be sent without the
  // session.
  await learner.settle(claim.backToHub());
  learner.goTo('wifi');
  await learner.settle();
  expect(claim.state).toMatchObject({ stage: 'hub', today: { claimedToday: 1 } });
  await learner.settle(claim.openTodaysPack());
  learner.goTo('none');
  await answer();
  await learner.settle(claim.backToHub());
  await learner.settle(claim.openTodaysPack());
  // The pack opens again at the card whose answer is still waiting. It stays locked, or a second
  // answer to the same card could be given.
  expect([isWaiting(claim.state), canAnswer(claim.state)]).toEqual([true, false]);
  learner.goTo('wifi');
  await learner.settle();
  expect(claim.state).toMatchObject({ verdict: 'claimed', waitingCardId: null });
  // Two cards were answered and each answer arrived once, in spite of leaving and coming back.
  expect(await sentIds()).toHaveLength(2);
});

test('an answer whose reply was lost counts once', async () => {
  learner.device.loseNextAnswer();
  await answer();
  // The hash tells the learner at once that the choice is right, while the verdict waits for the
  // word of the server.
  expect(claim.state).toMatchObject({ localVerdict: true, verdict: null });
  // Lets the time until the next attempt go by. The server then gets the same answer under the
  // same id.
  await learner.device.clock.pass(1000);
  const [first, second] = await sentIds();
  expect(first).toBe(second);
  expect(claim.state).toMatchObject({ verdict: 'claimed', waitingCardId: null });
});

test('on a device that keeps nothing, an answer can be given again, and another one too', async () => {
  // With the outbox refusing the entry and the reply lost, the answer is neither kept nor
  // confirmed. The state then drops its local verdict and offers it again.
  learner.broken.insertOutboxEntry = () => Promise.reject(new Error('full'));
  learner.device.loseNextAnswer();
  await answer(false);
  expect(claim.state).toMatchObject({ saveFailed: true, localVerdict: null, verdict: null });
  await learner.settle(claim.retrySave());
  const [first, second] = await sentIds();
  expect(first).toBe(second);
  learner.device.loseNextAnswer();
  await answer(false, 1);
  await answer(true);
  // Four answers were tried but only three differ: the first wrong one, which kept its id when it
  // was retried, the second wrong one and the right one.
  expect(new Set(await sentIds()).size).toBe(3);
});

test('a card that another device has settled is passed over, and the learner is told why', async () => {
  const id = currentCard(claim.state)?.cardId ?? 0;
  const other = learner.container.read(dailyClaimRepositoryProvider);
  // Goes straight to the repository, past the controller, whose state still shows the card as
  // sealed.
  await learner.settle(other.submitAnswer(id, choice(true), 'theirs', () => {}));
  await answer(false);
  expect(claim.state).toMatchObject({ stage: 'session', cardIndex: 1, saveFailed: false });
  // The reason is told by a notice over the page, so the session is not left with a status as
  // well.
  expect(claim.state.status).toBeNull();
  expect(notice()).toMatch(/pack has changed/);
  expect(currentCard(claim.state)?.cardId).not.toBe(id);
});

test('a pack whose day has ended gives way to the next one, and the learner is told', async () => {
  // Only Date is faked. Real timers keep running, so the waiting inside settle still ends. The
  // clock of the device is moved along to the same moment, a day later.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 3_600_000 });
  learner.device.clock.set(Date.now());
  // The real clock comes back even if the answer throws, so that later tests do not run a day
  // ahead.
  await answer(true).finally(() => vi.useRealTimers());
  expect(claim.state).toMatchObject({
    stage: 'hub',
    today: { pack: null, remaining: 5 },
    status: null,
  });
  expect(notice()).toMatch(/pack has changed/);
});

test('who leaves while an answer is on its way finds the pack as it is', async () => {
  const release = learner.device.holdAnswers();
  // Neither promise is awaited before the release, as the answer cannot end while its reply is
  // held.
  const answering = claim.answer(choice(true));
  const leaving = claim.backToHub();
  release();
  await learner.settle();
  await Promise.all([answering, leaving]);
  // The late reply must not put its verdict on the hub. The server has counted it all the same, so
  // the pack later opens at the second card.
  expect(claim.state).toMatchObject({ stage: 'hub', verdict: null });
  await learner.settle(claim.load());
  await learner.settle(claim.openTodaysPack());
  expect(claim.state.cardIndex).toBe(1);
});

test('a reply with gaps reads', () => {
  const read = dailyClaimTodayReader(Date.parse('2025-12-31T23:30Z'));
  // Each field has its own gap: 4.9 is cut to 4, the string '4' is no number and gives 0, and
  // 'CLAIMED' in capitals is no known status and reads as sealed. The missing size is counted from
  // the one card, and the reset falls on the midnight half an hour after the given time.
  expect(
    read({ quota: 4.9, remaining: '4', pack: { cards: [{ rarity: 'x', status: 'CLAIMED' }] } }),
  ).toMatchObject({
    nextResetAt: Date.parse('2026-01-01T00:00Z'),
    quota: 4,
    remaining: 0,
    pack: {
      size: 1,
      seq: 1,
      cards: [{ cardId: -1, rarity: 'common', status: 'sealed', kana: null }],
    },
    claimedWords: [],
  });
});

// Minutes are rounded up, so the text does not show 0m while time is left: 30 seconds give 1m, and
// 59 and a half minutes give 60, which is written as 1h 0m.
test.each([
  [0, 'A new pack is ready'],
  [30, 'Resets in 1m'],
  [59 * 60 + 30, 'Resets in 1h 0m'],
  [61 * 60, 'Resets in 1h 1m'],
])('%i seconds before the reset: %s', (seconds, expected) => {
  expect(resetText(seconds * 1000).en).toBe(expected);
});
