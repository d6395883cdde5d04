import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('who hears the page is told where a press leads before how much waits there', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/');
  const buttons = screen.names('button').join('; ');
  expect(buttons).toMatch(/Flashcard Review ?, \d+ due;/);
  expect(buttons).toMatch(/Continue where you left off N5 \d+% Resume;/);
});
