import { expect, test } from 'vitest';

import { TestLearner } from '../../../core/account/test-learner';
import { reviewHubControllerProvider } from '../hub/review-hub-controller';
import { scheduledLaunchFor } from '../hub/review-launch';
import { reviewSessionControllerProvider } from '../session/review-session-controller';
import { fetchFirstCards } from './first-cards';

const session = reviewSessionControllerProvider('test');

test('who has just signed in can study without a connection, and nothing is fetched twice', async () => {
  const learner = await TestLearner.begin();
  await fetchFirstCards(learner.container); // a guest has none
  await learner.signIn();
  await fetchFirstCards(learner.container);
  const { length } = await learner.device.received('/api/');
  await fetchFirstCards(learner.container);
  expect(await learner.device.received('/api/')).toHaveLength(length);
  learner.goTo('none');
  learner.container.subscribe(reviewHubControllerProvider, () => {});
  learner.container.subscribe(session, () => {});
  await learner.settle();
  const { hub } = learner.container.read(reviewHubControllerProvider);
  await learner.container.control(session).startSession(scheduledLaunchFor(hub, 'all'));
  const { queue, isFromCache } = learner.container.read(session);
  expect([queue.length, isFromCache]).toEqual([20, true]);
});
