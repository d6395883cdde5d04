import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { mapOrEmpty } from '../../core/records/json/values';

const reading = 'Type the reading in romaji';

test('a passage is read, understood, and kept on the shelf with its best score', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/reading');
  await screen.press(/^友達のケンさん .* Not attempted/);
  await screen.press('B studies abroad');
  await screen.press('A Japanese');
  await screen.see('1 left to answer');
  await screen.press('C another student');
  await screen.press('Check answers');
  await screen.see(/1 of 3 correct Fewer than half correct/);
  expect(screen.text).toMatch(
    /Right studies abroad .* Correct .* Wrong Japanese .* Right answer Indonesian Incorrect/,
  );
  await screen.press('Try these again');
  await screen.see('3 left to answer');

  await screen.fill(reading, 'watashi no tomodachi wa ken san desu');
  await screen.press('Check');
  await screen.see(/Fewer than half correct 7 of 30 words correct .* New best/);
  expect(screen.text).toContain('7 of 30 words matched'); // for who hears the page
  await screen.press('Try again');
  expect(screen.value(reading)).toBe('watashi no tomodachi wa ken san desu');
  await screen.fill(reading, 'watashi');
  await screen.press('Check');
  await screen.see('1 of 30 words correct');
  expect(screen.text).not.toContain('New best');
  await screen.back();
  await screen.see(/友達のケンさん .* Best 33% Read this おばあさんの家 .* Not attempted/);
});

test('answers from a tunnel are still handed in after a restart, and their result is there later', async () => {
  const learner = await TestLearner.signedIn(dewi);
  let screen = await openScreen(learner, '/reading');
  await screen.press(/^友達のケンさん/);
  for (const choice of ['B studies abroad', 'A Japanese', 'C another student']) {
    await screen.press(choice);
  }
  learner.goTo('none');
  await screen.press('Check answers');
  const attempts = async () =>
    (await learner.device.sent('/api/reading')).map((one) => mapOrEmpty(one).clientMutationId);
  const restart = async () => {
    await learner.open();
    screen = await openScreen(learner, '/reading');
    await screen.press(/^友達のケンさん/);
  };
  await restart();
  await screen.see('The result comes as soon as Velunkora can be reached.');
  // What was chosen has no letter.
  expect(screen.names('button')).toEqual(
    expect.arrayContaining(['studies abroad', 'Japanese', 'another student']),
  );

  await screen.close();
  await learner.open();
  learner.goTo('wifi');
  await learner.settle();
  expect(await attempts()).toHaveLength(1); // it arrives while nobody looks
  await restart();
  await screen.see(/1 of 3 correct .* Try these again/);
  const [first, again] = await attempts();
  expect(again).toBe(first); // so that it counts once
  await restart();
  await screen.see('3 left to answer');
});

test('answers that were refused while nobody looked are not sent again by themselves', async () => {
  const learner = await TestLearner.signedIn(dewi);
  let screen = await openScreen(learner, '/reading');
  await screen.press(/^友達のケンさん/);
  for (const choice of ['B studies abroad', 'A Japanese', 'C another student']) {
    await screen.press(choice);
  }
  learner.goTo('none');
  await screen.press('Check answers');
  await screen.close();
  await learner.open();
  await learner.device.refuseNext('/api/reading');
  learner.goTo('wifi');
  await learner.settle();
  screen = await openScreen(learner, '/reading');
  await screen.press(/^友達のケンさん/);
  await screen.see('Check answers');
  expect(await learner.device.sent('/api/reading')).toHaveLength(1);
  await screen.press('Try again');
  await screen.see(/1 of 3 correct/);
});

test('a text is shown as its reader likes it, and so is the next one', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/reading');
  await screen.press(/^友達のケンさん/);
  expect(screen.find('button', 'Smaller text').matches(':disabled')).toBe(false);
  await screen.press('Larger text');
  await screen.press('Larger text');
  expect(screen.find('button', 'Larger text').matches(':disabled')).toBe(true);
  await screen.press('Kanji');
  await screen.pass(5000);
  expect(await learner.device.sent('/api/user')).toMatchObject([{ readingDisplayMode: 'kanji' }]);
  await screen.back();
  await screen.press(/^おばあさんの家/);
  expect(screen.find('radio', 'Kanji').matches(':checked')).toBe(true);
  expect(screen.find('button', 'Larger text').matches(':disabled')).toBe(true);
  await screen.press('Smaller text');
  expect(screen.find('button', 'Larger text').matches(':disabled')).toBe(false);
});

test('who leaves with a reading that nobody has checked is asked', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/reading');
  await screen.press(/^友達のケンさん/);
  await screen.fill(reading, 'watashi no tomodachi');
  await screen.press('Leave this session?');
  await screen.see('What you answered is kept.');
  await screen.press('Keep going');
  await screen.press('Check');
  await screen.see(/3 of 30 words correct .* Missing, correct reading ken/);
  await screen.press('Leave this session?');
  expect(screen.location).toBe('/reading');
});
