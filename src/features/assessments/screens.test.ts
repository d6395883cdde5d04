import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a checkpoint that was not passed shows each right answer, and can be taken again', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/learn');
  await screen.press(/^Checkpoint .* best score 90% Done/);
  await screen.press('Start');
  for (let question = 1; question < 10; question++) {
    await screen.see(`Question ${question}/10`);
    const first = screen.names('button').find((name) => name.startsWith('A '));
    if (first && question < 6) await screen.press(first);
    await screen.press('Answer');
  }
  await screen.see(/Question 10\/10 .* questions? unanswered/);
  expect(screen.text).not.toMatch(/[ぁ-ん]/);
  await screen.press('Show model answer');
  expect(screen.text).toMatch(/[ぁ-ん]/);
  await screen.press('Submit answers');
  await screen.see(/Not passed yet Review answers .* The correct answer is .* Ungraded practice/);
  await screen.press('Retry');
  await screen.see('Question 1/10');
});
