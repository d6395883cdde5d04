import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { budi, dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('who hears the page is told where a press leads before how much waits there', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/');
  const buttons = screen.names('button').join('; ');
  expect(buttons).toMatch(/Flashcard Review ?, \d+ due;/);
  expect(buttons).toMatch(/Continue where you left off N5 \d+% Resume;/);
});

test('a first day of study is one day', async () => {
  const screen = await openScreen(await TestLearner.signedIn(budi), '/discovery');
  await screen.fill(/^e\.g\./, 'taberu');
  await screen.press('Search a Japanese word');
  await screen.press(/to eat/);
  await screen.see('Finish');
  await screen.visit('/');
  await screen.see(/Best: 1 day(?!s)/);
});
