import { expect, test } from 'vitest';

import { budi } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { reviewSessionControllerProvider } from '../session/review-session-controller';
import { fetchFirstCards } from './first-cards';
import { reviewHubControllerProvider } from './review-hub-controller';
import { scheduledLaunchFor } from './review-launch';

const session = reviewSessionControllerProvider('test');

test.each([
  ['jlpt', 20],
  ['casual', 5],
])('who has just signed in can study without a connection (%s)', async (learningGoal, perDay) => {
  const learner = await TestLearner.begin();
  await learner.device.tellServer('learner', { email: budi, settings: { learningGoal } });
  await fetchFirstCards(learner.container); // a guest has none
  await learner.signIn();
  await fetchFirstCards(learner.container);
  const { length } = await learner.device.received('/api/');
  await fetchFirstCards(learner.container); // nothing comes twice
  expect(await learner.device.received('/api/')).toHaveLength(length);
  learner.goTo('none');
  learner.container.subscribe(reviewHubControllerProvider, () => {});
  learner.container.subscribe(session, () => {});
  await learner.settle();
  const { hub } = learner.container.read(reviewHubControllerProvider);
  await learner.container.control(session).startSession(scheduledLaunchFor(hub, 'all'));
  const { queue, isFromCache } = learner.container.read(session);
  expect([queue.length, isFromCache]).toEqual([perDay, true]);
});
