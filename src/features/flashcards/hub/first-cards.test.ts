import { expect, test } from 'vitest';

import { createServer } from '../../../../server/app';
import { allWords } from '../../../../server/content/words';
import { wordCard } from '../../../../server/shared/card-books/word-cards';
import { newCard } from '../../../../server/shared/cards';
import { Study } from '../../../../server/shared/study';
import { Worlds } from '../../../../server/worlds';
import { budi, TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { isoText } from '../../../core/records/time';
import { reviewLineProvider } from '../data/review-line';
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

test('who knows a thousand words can study all that come back within a month without a connection', async () => {
  const worlds = new Worlds();
  const { world } = worlds.named('');
  const study = new Study(world, world.learnerByEmail(budi) ?? expect.fail());
  const [known, day] = [allWords.slice(0, 1000), 86_400_000];
  for (const [place, word] of known.entries()) {
    const { id, identity } = wordCard(word);
    const due = isoText(Date.now() + (place * 30 * day) / known.length);
    study.put('wordCards', id, { ...newCard(identity, 'lesson'), state: 'review', due });
  }
  const learner = await TestLearner.signedIn(budi, new TestDevice(createServer(worlds)));
  await fetchFirstCards(learner.container);
  learner.goTo('none');
  const { store, ownerId, now, contents } = learner.container.read(reviewLineProvider);
  const shown = await contents.loadCardContentMap();
  const returning = await store.selectReturningCards(ownerId, now() + 30 * day);
  expect(returning).toHaveLength(known.length);
  expect(returning.filter(({ entityKey }) => !shown.has(entityKey))).toEqual([]);
});

test('who studies every day does not fetch what all cards show anew at each start', async () => {
  const learner = await CardLearner.begin();
  await learner.session.startSession(learner.request());
  await learner.answer('good');
  const { length } = await learner.device.received('/api/flashcard/queue');
  await fetchFirstCards(learner.container);
  expect(await learner.device.received('/api/flashcard/queue')).toHaveLength(length);
});
