import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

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
  learner = await TestLearner.signedIn(dewi);
  screen = await openScreen(learner, '/daily-claim');
  await screen.press("Open today's pack");
});

/** Presses a choice that is right or wrong, and was not pressed before. */
async function answer(isRight: boolean) {
  const card = currentCard(learner.container.read(dailyClaimControllerProvider));
  const { nonce = '', correctToken: token = '', choices = [] } = card ?? {};
  const names = screen.names('button');
  for (const [at, { senseId, text }] of choices.entries()) {
    const name = names.find((one) => one.startsWith(`${'ABCD'[at]} ${text}`));
    const isMeant = matchesAnswerHash({ nonce, token }, String(senseId)) === isRight;
    if (isMeant && name) return screen.press(name);
  }
}

test('a card has two tries, and the pack ends with what it has brought', async () => {
  expect(screen.text).toMatch(/Card 1 of 5 .* 2 attempts left/);
  await answer(false);
  await screen.see(/Not that one\. One attempt left\. .* 1 attempt left/);
  await answer(false);
  await screen.see(/No attempts left .* Out of attempts\. The answer was \w/);
  expect(screen.text).toMatch(/Wrong .* Wrong/);
  for (let card = 2; card <= 5; card++) {
    await screen.press('Next card');
    expect(screen.text).toMatch(new RegExp(`Card ${card} of 5 .* 2 attempts left`));
    await answer(true);
    await screen.see(/Claimed .* \+\d+ XP/);
  }
  await screen.press('See results');
  await screen.see(/4 of 5 cards claimed\. .* Today's new words .* Worth another look/);
  await screen.press('Back to daily claim');
  await screen.see(/Done for today .* 5 of 5 today/);
});

test('an answer that is given in a tunnel is judged behind it', async () => {
  learner.goTo('none');
  await answer(true);
  await screen.see('The result comes once there is a signal.');
  learner.goTo('wifi');
  await screen.see(/Claimed .* \+\d+ XP/);
  expect(screen.text).not.toContain('Saved on this phone');
});

test('the next day brings a pack to who has left the page open', async () => {
  vi.useFakeTimers({ toFake: ['Date'] }); // the server's clock
  onTestFinished(() => void vi.useRealTimers());
  await screen.back();
  await screen.see(/Carry on 0 of 5 today Resets in \d/);
  vi.setSystemTime(Date.now() + day);
  learner.device.clock.set(Date.now());
  await screen.see(/5 new words inside .* Open today's pack/);
});
