import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { budi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import type { WordChoiceQuestion } from './data/practice-question';
import { gradeChoice } from './grading';
import { wordPracticeControllerProvider } from './word-practice-controller';
import { currentQuestion } from './word-practice-state';

test('a ride that ends in a tunnel clears its station behind it', async () => {
  const learner = await TestLearner.signedIn(budi);
  const screen = await openScreen(learner, '/word-practice?station=jy-01&level=N5');
  const ride = wordPracticeControllerProvider({ station: 'jy-01', level: 'n5' });
  const answer = async () => {
    const question = currentQuestion(learner.container.read(ride)) as WordChoiceQuestion;
    const right = question.choices.findIndex((_, at) => gradeChoice(question, at)?.correct);
    await screen.press(`${'ABCD'[right]} ${question.choices[right]}`);
  };
  for (let word = 1; word < 15; word++) {
    await answer();
    await screen.press('Next');
    if (word === 7) learner.goTo('none');
  }
  await answer();
  await screen.press('See results');
  await screen.see('Saved on this phone. Its XP comes once there is a signal.');
  await screen.press('Conquest');
  learner.goTo('wifi');
  await screen.see('Next stop 神田');
  await screen.press('Stations');
  await screen.press(/^東京/);
  await screen.see(/24 Words 100% Best 1 Times cleared Ride again/);
});

test('the words that were missed can be practised again, and collected', async () => {
  const learner = await TestLearner.signedIn(budi);
  const screen = await openScreen(learner, '/word-practice');
  await screen.press('10');
  await screen.press(/^Reading\. Type/);
  await screen.press('Start practicing');
  while (screen.names('button').includes('Give up')) {
    await screen.press('Give up');
    await screen.see(/Right answer Answer:/);
    await screen.press(/^(Next|See results)$/);
  }
  await screen.see(/0 of 10 questions correct .* Words to review/);
  expect(screen.names('button')).not.toContain('Conquest');
  await screen.press('Add to my collection');
  await screen.see('10 added');
  await screen.press('Replay the 10 you missed');
  while (screen.names('button').includes('Give up')) {
    await screen.press('Give up');
    await screen.press(/^(Next|See results)$/);
  }
  await screen.see('This replay ran on this phone only.');
  expect(await learner.device.sent('/api/word-practice/submit')).toHaveLength(1);
});
