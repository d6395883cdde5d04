import { test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a visit that ends in a tunnel has no score until its answer was judged', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/discovery');
  await screen.fill(/^e\.g\./, 'taberu');
  await screen.press('Search a Japanese word');
  await screen.see('What does this mean?');
  learner.goTo('none');
  await screen.press(/to eat/);
  await screen.press('Finish');
  await screen.see('The result comes once there is a signal.');
  await screen.gone('Score 0 percent');
  learner.goTo('wifi');
  await screen.see('1 of 1 words correct');
  await screen.gone('The result comes once there is a signal.');
});
