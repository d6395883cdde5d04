import { expect, test } from 'vitest';

import { dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { openScreen } from './open-screen';

test.each([
  ['/', '/api/user/home'],
  ['/collection', '/api/collection'],
  ['/draw', '/api/draw/queue'],
  ['/feedback', '/api/feedback'],
  ['/flashcard', '/api/flashcard'],
  ['/friends', '/api/friends'],
  ['/juku', '/api/juku'],
  ['/learn', '/api/learn'],
  ['/notifications', '/api/notifications'],
  ['/play', '/api/play'],
  ['/play/challenge', '/api/versus/challenge'],
  ['/play/tournament', '/api/versus/tournament'],
  ['/practice', '/api/'],
  ['/reading', '/api/reading'],
  ['/settings', '/api/settings'],
  ['/settings/privacy/blocked', '/api/'],
  ['/translate', '/api/translate'],
])('%s is read anew when it is pulled down', async (path, source) => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, path);
  await screen.pass(1000);
  const before = await learner.device.received(source);
  expect(before).not.toHaveLength(0);
  await screen.pull();
  const asked = await learner.device.received(source);
  expect(asked.length).toBeGreaterThan(before.length);
});
