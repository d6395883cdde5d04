import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a kana card asks for its sound, tells it, and makes way for the next', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/kana');
  await screen.press('Kana. Start review');
  expect(screen.text).toMatch(/^0 of \d+ [ぁ-ヶ]+ Again/);
  await screen.press('Tap to see the answer');
  expect(screen.text).toMatch(/ [ぁ-ヶ]+ [a-z]+ (Hiragana|Katakana) Again/);
  await screen.press(/^Good/);
  expect(screen.text).toMatch(/^1 of \d+ [ぁ-ヶ]+ Again/);
});

test('a guest goes from the kana straight into the first lesson', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/kana');
  await screen.press('Start the first lesson');
  await screen.see('Step 1/6');
});
