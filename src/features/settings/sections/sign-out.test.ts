import { expect, test } from 'vitest';

import { TestLearner } from '../../../core/account/test-learner';
import { textDraft } from '../../../core/data/draft';
import { outboxProvider, syncStatus } from '../../../core/data/sync/providers';
import { typedTexts } from '../../../core/practice/typed-texts';
import { whereItIs } from './sign-out';

const letter = textDraft('letter')('to a friend');

test.each<[string, (learner: TestLearner) => unknown, RegExp]>([
  ['nothing is left here', () => {}, /^Everything you did is on your account/],
  [
    'a change waits for a connection',
    ({ container }) => container.read(outboxProvider).enqueue({ kind: 'a', path: '/a' }),
    /^Some of what you did has not reached your account/,
  ],
  [
    'a change is on its way',
    (learner) => {
      learner.goTo('wifi');
      learner.device.holdAnswers();
      return learner.container.read(outboxProvider).enqueue({ kind: 'a', path: '/a' });
    },
    /^Some of what you did has not reached your account/,
  ],
  [
    'a letter is not sent',
    ({ container }) => container.control(letter).write({ text: 'Dear' }),
    /only begun stays on this device/,
  ],
  [
    'a translation is not checked',
    ({ container }) => container.read(typedTexts('translate')).write('a text', '私は'),
    /only begun stays on this device/,
  ],
  [
    'what they began is about something that may be long gone',
    ({ container, device: { clock } }) => {
      container.control(letter).write({ text: 'Dear' });
      container.read(typedTexts('translate')).write('a text', '私は');
      clock.set(clock.now() + 31 * 86_400_000);
    },
    /^Everything you did is on your account/,
  ],
])('who signs out while %s hears so', async (_, happens, text) => {
  const learner = await TestLearner.begin();
  await learner.signIn();
  learner.container.subscribe(syncStatus, () => {});
  learner.goTo('none');
  await happens(learner);
  await learner.settle();
  expect(whereItIs(learner.container).en).toMatch(text);
});
