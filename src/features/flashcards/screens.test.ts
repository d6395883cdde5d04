import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { budi, dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a kana card asks for its sound, tells it, and makes way for the next', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/kana');
  await screen.press('Kana. Start review');
  expect(screen.text).toMatch(/^0 of \d+ [ぁ-ヶ]+ Again/);
  await screen.press('Tap to see the answer');
  expect(screen.text).toMatch(/ [ぁ-ヶ]+ [a-z]+ (Hiragana|Katakana) Again/);
  await screen.press(/^Good, back in \d/);
  expect(screen.text).toMatch(/^1 of \d+ [ぁ-ヶ]+ Again/);
});

test('a guest goes from the kana straight into the first lesson, and later on with it', async () => {
  const learner = await TestLearner.begin();
  const answer = learner.device.holdAnswers(); // nobody waits for the path before they press
  const screen = await openScreen(learner, '/kana');
  await screen.press('Start the first lesson');
  expect(screen.location).toBe('/kana');
  answer();
  await screen.see('Step 1/6');
  await screen.press('Continue');
  await screen.visit('/kana');
  await screen.press('Continue lesson');
  await screen.see('Step 2/6');
});

test('a sentence that was filled in wrongly is shown with both answers', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard?deck=grammar');
  await screen.press('B で');
  await screen.see('Wrong で Right answer に');
});

test('the sheet at the end says that the new cards of the day are spent', async () => {
  const learner = await TestLearner.signedIn(budi);
  const settings = { learningGoal: 'casual' };
  await learner.device.tellServer('learner', { email: budi, settings });
  const screen = await openScreen(learner, '/flashcard');
  await screen.press('Review all decks');
  while (!screen.text.includes('Session complete')) {
    await screen.press('Tap to see the answer');
    await screen.press(/^Easy/);
  }
  await screen.pass(5000); // a notice would be gone
  expect(screen.text).toContain("That was today's last new card.");
});

test('a cram takes the cards of one level, and says when it has none', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard');
  await screen.press('Start cram');
  await screen.press('One JLPT level');
  await screen.press('N4');
  await screen.press('Start N4');
  expect(screen.text).toMatch(/^You're all caught up/);
  expect(screen.names('button')).toEqual(['Back to decks']);
  await screen.press('Back to decks');
  await screen.press('Start cram');
  await screen.press('One JLPT level');
  await screen.press('Start N5');
  await screen.see(/^0 of 50 Cram session\. .* N5 /);
});

test('the statistics tell of each day, and of words and grammar apart', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard/stats');
  await screen.see(/Vocabulary Grammar .*姉/);
  await screen.press('Grammar');
  await screen.see(/Vocabulary Grammar .*も/);
  expect(screen.text).not.toContain('姉');
  const days = () => screen.names('button').filter((name) => / on \w+ \d+, \d+$/.test(name));
  const [day = ''] = days();
  await screen.press(day);
  expect(screen.text).toContain(day);
  const thisWeek = screen.names('button').findLast((name) => name.startsWith('Week of'));
  await screen.press(thisWeek ?? '');
  expect(days()).toEqual([]);
});

test('the reverse deck asks for the Japanese word, from the day it is wanted', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard');
  await screen.press('Enable reverse deck');
  await screen.press('Reverse deck. Start review');
  await screen.see(/^0 of 10 \(my\) older sister/);
  expect(screen.text).not.toContain('姉');
  await screen.press('Tap to see the answer');
  await screen.see('姉');
});

test('a session that was left has counted what was answered, and nothing more', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard');
  await screen.press('Vocabulary. Start review');
  await screen.press('Tap to see the answer');
  await screen.press(/^Easy/);
  await screen.press('Tap to see the answer');
  await screen.press(/^Easy/);
  await screen.press('Undo');
  await screen.press('End session');
  await screen.press('Keep going');
  await screen.see(/^1 of 32/);
  await screen.press('End session');
  await screen.press('Leave');
  await screen.see('Vocabulary 31 due');
});

test('the words of a level can be looked through', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard');
  await screen.press('Browse by level');
  await screen.see(/N1 .*\S+ \(\S+\) \w+/); // a word, its reading and its meaning
});
