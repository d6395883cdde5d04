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
  // The keyboard goes on with the next word, past the levels and all that was collected.
  expect(document.activeElement).toBe(screen.find('searchbox', /taberu/));
  await screen.press('Finish');
  await screen.see(/1 of 1 words correct .* Collected this session/);
  expect(screen.text).not.toContain('Correct');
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
  await screen.see('The result comes as soon as Velunkora can be reached.');
  await screen.gone('Score 0 percent');
  learner.goTo('wifi');
  await screen.see('1 of 1 words correct');
  await screen.gone('The result comes as soon as Velunkora can be reached.');
});

test('a word with several meanings asks for each, and a slip of the keys finds others', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/discovery');
  const field = 'e.g. 食べる, たべる, taberu';
  await screen.see('Which word are you looking for?');
  expect(screen.names('button')).not.toContain('Finish');
  await screen.key('Enter'); // nothing was typed
  await screen.fill(field, '食べろろろ');
  await screen.press('Search a Japanese word');
  // First for those who hear the page.
  await screen.see(/Word not found\. .* Word not found\. .* 食べろろろ Did you mean:/);
  expect(screen.value(field)).toBe('');
  await screen.press(/^食べる/);
  await screen.see('Meaning 1 of 1');
  await screen.press('Normal (6)');
  await screen.fill(field, '正す');
  await screen.press('Search a Japanese word');
  await screen.see(/Main meaning Meaning 1 of 4 .* F \S/);
  await screen.press(
    screen.names('button').find((name) => /^[A-F] (?!to correct)/.test(name)) ?? '',
  );
  await screen.see(/Not this time The correct answer is to correct, to reform .* 0% Accuracy/);
  await screen.press('Next');
  await screen.see(/^2 of 4 .* Meaning 2 of 4/);
  expect(screen.text).not.toContain('Main meaning');
  await screen.press(/^[A-F] to adjust, to straighten/);
  await screen.see(/Correct! .* 50% Accuracy 6 XP earned Collected this session/);
  await screen.press('Finish');
  await screen.press('Try again');
  await screen.see('Which word are you looking for?');
  await screen.press('N1');
  await screen.fill(field, 'taberu');
  await screen.press('Search a Japanese word');
  await screen.see('That word is outside your level filter');
  await screen.press('Search all levels');
  await screen.see('Meaning 1 of 1');
  expect(screen.names('button').filter((name) => /^[A-F] /.test(name))).toHaveLength(6);
});

test('a guest has three words', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/discovery');
  for (const word of ['taberu', 'neko', 'inu']) {
    expect(screen.text).toMatch(/As a guest, your answers are graded/);
    await screen.fill(/^e\.g\./, word);
    await screen.press('Search a Japanese word');
  }
  await screen.see("You've used a guest's three words");
  expect(screen.text).not.toContain('As a guest, your answers are graded');
  expect(screen.find('searchbox', /^e\.g\./).closest('fieldset')).toHaveProperty('disabled', true);
  await screen.press('Sign in to save');
  expect(screen.location).toMatch(/^\/auth\/login/);
});

test('the answer of a guest that did not arrive is sent again', async () => {
  const learner = await TestLearner.begin();
  const screen = await search(learner);
  learner.device.loseNextAnswer();
  await screen.press(/to eat/);
  await screen.see('Your answer did not arrive');
  await screen.press('Try again');
  await screen.see('Correct!');
});
