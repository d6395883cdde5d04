import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

async function search(learner: TestLearner) {
  const screen = await openScreen(learner, '/discovery');
  await screen.fill('e.g. 食べる, たべる, taberu', 'taberu');
  await screen.press('Search a Japanese word');
  await screen.see('What does this mean?');
  return screen;
}

test('a word that was guessed is collected, and its page is a press away', async () => {
  const screen = await search(await TestLearner.signedIn(dewi));
  expect(screen.text).not.toContain('Collected this session');
  await screen.press(/^[A-F] to eat/);
  await screen.see(/Correct! Added to your collection \+4 XP .* Collected this session/);
  await screen.press('Finish');
  await screen.see(/1 of 1 words correct .* Collected this session/);
  await screen.press(/^食べる/);
  expect(screen.location).toMatch(/^\/dictionary\/\d+$/);
});

test('a wrong guess is told the right one, and collects nothing', async () => {
  const screen = await search(await TestLearner.signedIn(dewi));
  const wrong = screen.names('button').find((name) => /^[A-D] (?!to eat)/.test(name)) ?? '';
  await screen.press(wrong);
  await screen.see('The correct answer is to eat');
  expect(screen.text).not.toMatch(/Collected this session|XP earned/);
});

test('a question that was left for too long is asked anew', async () => {
  const screen = await search(await TestLearner.signedIn(dewi));
  await screen.pass(601_000);
  await screen.see('This challenge expired');
  await screen.press('Search again');
  await screen.gone('This challenge expired');
  await screen.press(/^[A-F] to eat/);
  await screen.see('Correct!');
});

test('a guest learns what an account would bring', async () => {
  const screen = await search(await TestLearner.begin());
  await screen.press(/^[A-F] to eat/);
  await screen.see('Sign in to earn XP and collect words.');
  expect(screen.text).not.toContain('Collected this session');
});

test('a visit that ends in a tunnel has no score until its answer was judged', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await search(learner);
  learner.goTo('none');
  await screen.press(/to eat/);
  await screen.press('Finish');
  await screen.see('The result comes once there is a signal.');
  await screen.gone('Score 0 percent');
  learner.goTo('wifi');
  await screen.see('1 of 1 words correct');
  await screen.gone('The result comes once there is a signal.');
});
