/*
 * Opens a page, queues a finished lesson step while the device holds its answers back, and checks
 * that the page's own data is requested once more after they are let go.
 */
import { expect, test } from 'vitest';

import { dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { outboxProvider } from '../core/data/sync/providers';
import { openScreen } from './open-screen';

test.each([
  ['/', '/api/user/home'],
  ['/draw', '/api/draw/queue'],
  ['/learn', '/api/learn/overview'],
  ['/word-practice/conquest', '/api/conquest/overview'],
])('%s is read again when work that was still on its way has arrived', async (place, path) => {
  const learner = await TestLearner.signedIn(dewi);
  const { device } = learner;
  const screen = await openScreen(learner, place);
  const answer = device.holdAnswers();
  const step = '/api/learn/lessons/lesson-theres-a-bank/steps/0/complete';
  await learner.container.read(outboxProvider).enqueue({ kind: 'lesson.step', path: step });
  await screen.pass();
  // Counted while the answer is still held, so the page's first reading is in it and only a later
  // one can raise the number.
  const before = await device.received(path);
  answer();
  await screen.pass();
  expect((await device.received(path)).length).toBeGreaterThan(before.length);
});
