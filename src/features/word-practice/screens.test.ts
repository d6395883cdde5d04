/*
 * Drives the word practice screens from end to end, pressing controls by their names and waiting
 * for text to appear. Each test begins its own learner and opens a path, then checks what the
 * screen says, where it leads or what the device has sent. To answer rightly or wrongly on
 * purpose, the helpers read the current question from the learner's container and grade its
 * choices with the app's own grading. Several tests change the connection on the way to see what
 * still works.
 */
import { computeAccessibleDescription } from 'dom-accessibility-api';
import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { budi, dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import type { WordChoiceQuestion } from './data/practice-question';
import { gradeChoice } from './grading';
import { wordPracticeControllerProvider } from './word-practice-controller';
import { currentQuestion } from './word-practice-state';

// The ride loses its connection halfway but must still run to its end and keep the result. Once
// the network is back, the station has to count as cleared without a press that sends anything.
test('a ride that ends in a tunnel clears its station behind it', async () => {
  const learner = await TestLearner.signedIn(budi);
  const screen = await openScreen(learner, '/word-practice?station=jy-01&level=N5');
  // The key has to name the same practice as the address above, with the level in lower case here.
  // Another key would give a question that isn't the one on the screen.
  const ride = wordPracticeControllerProvider({ station: 'jy-01', level: 'n5' });
  const answer = async () => {
    const question = currentQuestion(learner.container.read(ride)) as WordChoiceQuestion;
    // The place of the right choice gives its letter: a right choice at index 2 is pressed as C
    // followed by its text.
    const right = question.choices.findIndex((_, at) => gradeChoice(question, at)?.correct);
    await screen.press(`${'ABCD'[right]} ${question.choices[right]}`);
  };
  // Fourteen words are followed by Next. The fifteenth stands outside the loop because its button
  // reads "See results".
  for (let word = 1; word < 15; word++) {
    await answer();
    await screen.press('Next');
    // The connection goes after word 7 is answered and Next is pressed, so words 8 to 15 are
    // answered offline.
    if (word === 7) learner.goTo('none');
  }
  await answer();
  await screen.press('See results');
  await screen.see('Saved on this device. Its XP comes as soon as Velunkora can be reached.');
  await screen.press('Conquest');
  learner.goTo('wifi');
  await screen.see('Next stop 神田');
  await screen.press('Stations');
  await screen.press(/^東京/);
  await screen.see(/24 Words 100% Best 1 Times cleared Ride again/);
});

test('a practice that was opened in a tunnel can begin behind it', async () => {
  const learner = await TestLearner.signedIn(budi);
  learner.goTo('none');
  const screen = await openScreen(learner, '/word-practice');
  expect(screen.names('button')).not.toContain('Start practicing');
  learner.goTo('wifi');
  // No retry is pressed before this. The setup has to appear by itself when the connection
  // returns.
  await screen.press('Start practicing');
  await screen.see('1 of 15');
});

test('the words that were missed can be practised again, and collected', async () => {
  const learner = await TestLearner.signedIn(budi);
  const screen = await openScreen(learner, '/word-practice');
  await screen.press('10');
  await screen.press(/^Reading\. Type/);
  await screen.press('Start practicing');
  // Runs until no "Give up" button is left, so it needs no count of its own. The button that goes
  // on reads "Next", or "See results" after the last word, and the pattern takes either.
  while (screen.names('button').includes('Give up')) {
    await screen.press('Give up');
    await screen.see(/Right answer Answer:/);
    await screen.press(/^(Next|See results)$/);
  }
  await screen.see(/0 of 10 questions correct .* Words to review/);
  expect(screen.text).not.toContain('Incorrect');
  expect(screen.names('button')).not.toContain('Conquest');
  await screen.press('Add to my collection');
  await screen.see('10 added');
  await screen.press('Replay the 10 you missed');
  while (screen.names('button').includes('Give up')) {
    await screen.press('Give up');
    await screen.press(/^(Next|See results)$/);
  }
  await screen.see('This replay ran on this device only.');
  // Two rounds were played, but only the first may be submitted. A second entry would mean that
  // the replay had reached the server.
  expect(await learner.device.sent('/api/word-practice/submit')).toHaveLength(1);
});

/** What a learner answers to the question that is shown. */
function choiceOf(learner: TestLearner, isRight: boolean): string {
  // The null key belongs to the practice that is opened at the plain path, without a station or
  // level.
  const question = currentQuestion(
    learner.container.read(wordPracticeControllerProvider(null)),
  ) as WordChoiceQuestion;
  // With `isRight` false this finds the first wrong choice. A choice without a grade matches
  // neither way, since undefined equals neither true nor false.
  const at = question.choices.findIndex(
    (_, one) => gradeChoice(question, one)?.correct === isRight,
  );
  return 'ABCD'[at] ?? '';
}

/**
 * Matches the start of the button's name by letter and space, so "B " finds the second choice
 * whatever its text is.
 */
const answer = (
  screen: Awaited<ReturnType<typeof openScreen>>,
  learner: TestLearner,
  isRight: boolean,
) => screen.press(new RegExp(`^${choiceOf(learner, isRight)} `));

test('a learner chooses what to practise, and is told how each word went', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/word-practice');
  await screen.press('Weak words. Only 2 words, and a session needs 5');
  // The tile with 2 words could be pressed, but a session needs 5, so starting must stay disabled
  // until another source is chosen.
  expect(screen.find('button', 'Start practicing').matches(':disabled')).toBe(true);
  await screen.press(/^My collection/);
  await screen.press('10');
  await screen.press(/^Word\./);
  // This press turns smart repeat off, so the wrong second word isn't queued again and no "to
  // retry" appears. The reading test leaves the setting alone, and there one wrong answer gives "1
  // to retry".
  await screen.press('Smart repeat');
  await screen.press('Start practicing');
  await answer(screen, learner, true);
  await screen.see(/^1 of 10 .* Correct .* Right /);
  expect(screen.text).not.toContain('Wrong');
  await screen.press('Next');
  await answer(screen, learner, false);
  await screen.see(/^2 of 10 .* Incorrect .* Right answer /);
  expect(screen.text).not.toContain('to retry');
  // One right and one wrong answer were given above. Eight more right ones make the 9 of 10 in the
  // summary.
  for (let word = 3; word <= 10; word++) {
    await screen.press('Next');
    await answer(screen, learner, true);
  }
  await screen.press('See results');
  await screen.see(/9 of 10 questions correct Cleared 18 XP earned 55d Streak .* Quickest answer/);
  expect(screen.names('button')).toContain('Replay the 1 you missed');
  const asked = { source: 'collection', mode: 'word', count: 10 };
  // The request has to carry the source, mode and count that were pressed. It has no `levels`,
  // unlike the request for a level source in a later test.
  expect((await learner.device.sent('/api/word-practice'))[0]).toEqual(asked);
  await screen.press('Try again');
  await screen.press('Leave this session?'); // where nothing would be lost, none is asked
  expect(screen.location).toBe('/');
});

test('a guest hears five words, which follow each other by themselves', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, '/word-practice');
  expect(screen.find('button', 'N4').matches(':disabled')).toBe(true);
  await screen.press(/^Listening/);
  const choices = ['Auto-advance', 'Show the answer when wrong', 'Smart repeat'];
  // Each press flips a setting from its default. Words then follow without "Next", the right
  // answer stays hidden after a miss, and the missed word doesn't come back, so five answers end
  // the session.
  for (const choice of choices) await screen.press(choice);
  await screen.press('Start practicing');
  await answer(screen, learner, false);
  await screen.see(/^1 of 5 .* Incorrect .* This device has no Japanese voice/);
  expect(screen.text).not.toContain('Right answer');
  for (let word = 2; word <= 5; word++) {
    // Waits for the new count before answering, because nothing is pressed to go on and the
    // previous word may still be on the screen.
    await screen.see(`${word} of 5`);
    await answer(screen, learner, true);
  }
  await screen.see(/4 of 5 questions correct .* wasn't saved because you aren't signed in/);
  expect(screen.text).not.toMatch(/XP earned|Add to my collection/);
  await screen.press('Try again');
  await screen.press('My collection. Sign in to use this');
  expect(screen.location).toBe('/auth/login');
});

test('a reading is typed, checked by the enter key, and asked again when it was wrong', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/word-practice');
  await screen.press('10');
  await screen.press(/^Reading\./);
  await screen.press('Start practicing');
  const field = screen.find('textbox', 'Type the reading (kana or romaji)');
  // The field must have the focus without a press, so that typing can begin at once.
  expect(document.activeElement).toBe(field);
  // The focus has passed the word, so it is told with the field.
  expect(computeAccessibleDescription(field)).toMatch(/\p{Script=Han}.* [a-z]/iu);
  await screen.fill('Type the reading (kana or romaji)', 'x');
  await screen.key('Enter');
  await screen.see(/Incorrect .* Wrong x Right answer Answer:.* 1 to retry/);
  // Leaving in the middle of a session asks first. The learner stays the first time and goes on to
  // word 2, then confirms the second time and ends up at the start.
  await screen.press('Leave this session?');
  await screen.press('Keep going');
  await screen.press('Next');
  await screen.see('2 of 10');
  await screen.press('Leave this session?');
  await screen.press('Leave');
  expect(screen.location).toBe('/');
});

test('without a connection a guest is not sent to cards that they do not have', async () => {
  const learner = await TestLearner.begin();
  learner.goTo('none');
  const screen = await openScreen(learner, '/word-practice');
  await screen.see('Word practice needs a connection');
  expect(screen.text).not.toContain('review deck');
});

test.each([
  [503, 'MAINTENANCE', 'Maintenance in progress'],
  [429, 'RATE_LIMITED', 'Too fast, give it a moment'],
])('an answer of %i is not put down to the connection', async (status, error, reason) => {
  const learner = await TestLearner.signedIn(dewi);
  const body = { ok: false, error, code: error };
  // The fault is set for more than one request, so a second try would meet the same status.
  await learner.device.tellServer('faults', { path: '/api/word-practice', status, body, times: 9 });
  const screen = await openScreen(learner, '/word-practice');
  await screen.see(reason);
  expect(screen.text).not.toMatch(/connection/);
});

test('without a connection nothing begins, and then words of the level that was chosen', async () => {
  const learner = await TestLearner.signedIn(dewi);
  learner.goTo('none');
  const screen = await openScreen(learner, '/word-practice');
  await screen.see('Word practice needs a connection');
  // Sets the device's flag directly instead of going through `goTo`, and then asks for the new
  // attempt by a press.
  learner.device.isOnline = true;
  await screen.press('Try again');
  await screen.press('N4');
  await screen.press('Start practicing');
  await screen.see('1 of ');
  const asked = { source: 'level', mode: 'meaning', count: 15, levels: ['N4'] };
  // Compares the whole list, so exactly one request may be recorded: the one made after the level
  // was chosen, and none from the time offline.
  expect(await learner.device.sent('/api/word-practice')).toEqual([asked]);
});

test('a verdict is read aloud once, also when the result has to be sent again', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, '/word-practice');
  await screen.press('Start practicing');
  // Four words are answered before the watching begins, so only the verdict on the fifth is
  // recorded.
  for (let word = 1; word < 5; word++) {
    await answer(screen, learner, true);
    await screen.press('Next');
  }
  const spoken: string[] = [];
  const region = document.querySelector('p[aria-live]') as HTMLElement;
  // Each change to the children of the live region notes its text, so a verdict that is set again
  // would show up as a further entry.
  new MutationObserver(() => spoken.push(region.innerText)).observe(region, { childList: true });
  await answer(screen, learner, true);
  learner.goTo('none');
  await screen.press('See results');
  await screen.see("You're offline");
  learner.goTo('wifi');
  await screen.press('See results');
  await screen.see('5 of 5 questions correct');
  // The verdict appears once and is then cleared. Neither the failed sending nor the second press
  // of "See results" may bring it back.
  expect(spoken).toEqual(['Correct', '']);
});
