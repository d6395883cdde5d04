import { expect, test } from 'vitest';

import { budi, TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { reviewSessionControllerProvider } from '../session/review-session-controller';
import { CardLearner } from '../test-learner';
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
  const { length } = await learner.device.received('/api/flashcard');
  await fetchFirstCards(learner.container); // nothing comes twice
  expect(await learner.device.received('/api/flashcard')).toHaveLength(length);
  learner.goTo('none');
  learner.container.subscribe(reviewHubControllerProvider, () => {});
  learner.container.subscribe(session, () => {});
  await learner.settle();
  const { hub } = learner.container.read(reviewHubControllerProvider);
  await learner.container.control(session).startSession(scheduledLaunchFor(hub, 'all'));
  const { queue, isFromCache } = learner.container.read(session);
  expect([queue.length, isFromCache]).toEqual([perDay, true]);
});

test('what was studied on the phone is not asked for again on a tablet without a connection', async () => {
  const phone = await CardLearner.begin();
  const tablet = await CardLearner.begin(new TestDevice(phone.device.server));
  await fetchFirstCards(tablet.container);
  await phone.session.startSession(phone.request({ deck: 'kana' }));
  const { shown } = phone;
  await phone.answer('easy');
  await fetchFirstCards(tablet.container); // the application starts anew, and shows only home
  expect(tablet.card(shown)?.state).toBe('review');
});
