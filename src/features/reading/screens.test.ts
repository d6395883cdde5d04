import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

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
