import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('another level has other points, which go into the reviews and out of them', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/learn/grammar/browse');
  await screen.see('to be (polite)');
  await screen.press('N4');
  expect(screen.text).not.toContain('to be (polite)');
  await screen.press('Add, ので');
  await screen.press('Added, ので');
  await screen.press('Add, ので');
  expect((await learner.device.sent('/api/grammar/')).length).toBe(3);
});

test('a point is explained where it stands', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/learn/grammar/browse');
  const example = "This is my mother's umbrella.";
  expect(screen.text).not.toContain(example);
  await screen.press(/^です/);
  await screen.see(example);
  await screen.press(/^です/);
  await screen.gone(example);
});
