import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { localeControllerProvider } from '../account/locale';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import { budi } from '../account/test-device';
import { TestLearner } from '../account/test-learner';
import { reading } from './reading';
import { storedReads } from './stored-read';
import { outboxProvider } from './sync/providers';

const path = '/api/library/notice';
const notice = provider(
  'notice',
  reading(() => ({ path, read: String })),
);

let learner: TestLearner;
beforeEach(async () => {
  learner = await TestLearner.begin();
});

const sends = (data: string) => answers(200, { ok: true, data });
const fails = (status: number) => answers(status, { ok: false, error: 'no' });
const answers = (status: number, body: object) =>
  learner.device.tellServer('faults', { path, status, body });

/** What a learner sees: the text, with a mark when it is no news, or the failure, or nothing yet. */
const seen = () => {
  const { known, failure, stale } = learner.container.read(notice);
  return known ? `${known.value}${stale ? ' (old)' : ''}` : (failure?.is ?? '...');
};
const sees = (text: string) => expect.poll(seen).toBe(text);
const again = () => learner.container.control(notice).refresh();

test('without a connection, what was read before is there after a restart, marked as old', async () => {
  await sends('first');
  await sees('first');
  learner.goTo('none');
  await learner.open();
  await sees('first (old)');
  const { fetchedAt } = learner.container.read(notice).known ?? {};
  expect(fetchedAt).toBe(learner.device.clock.now());
  await sends('second');
  learner.goTo('wifi');
  await sees('second');
  await fails(500);
  await again();
  expect(seen()).toBe('second (old)');
});

test('what an earlier run has left is part of what is read, once the server has it', async () => {
  await learner.signIn();
  learner.goTo('none');
  const change = { kind: 'notifications', path: '/api/notifications/mark-read', body: { ids: [] } };
  await learner.container.read(outboxProvider).enqueue(change);
  await learner.open();
  await learner.device.tellServer('faults', { path: change.path, status: 503 });
  await sends('before');
  learner.goTo('wifi');
  await sees('before');
  await sends('after');
  await learner.device.clock.pass(60_000);
  expect(await learner.device.received(path)).toHaveLength(1); // nobody looks at it
  await sees('after');
  expect(await learner.device.received(path)).toHaveLength(2);
});

test('an answer from before the work of a tunnel does not stand, however late it arrives', async () => {
  await learner.signIn();
  const change = { kind: 'notifications', path: '/api/notifications/mark-read', body: { ids: [] } };
  await learner.device.tellServer('faults', { path: change.path, status: 503 });
  await learner.container.read(outboxProvider).enqueue(change);
  await learner.settle();
  await sends('before');
  await sends('after');
  const arrive = learner.device.holdAnswers();
  learner.container.subscribe(notice, () => {}); // somebody looks at it
  await learner.settle();
  learner.device.gate = Promise.resolve(); // a small answer overtakes a large one
  await learner.engine?.syncNow();
  arrive();
  await sees('after');
});

test.each([
  ['the sign-in page of a wifi', 200, '<!doctype html><title>Free wifi</title>'],
  ['a gateway without its server', 502, '<h1>Bad Gateway</h1>'],
  ['half an answer', 200, '{"ok":true,"da'],
])('%s does not hide what was read before', async (_, status, body) => {
  await sends('first');
  await sees('first');
  await learner.device.tellServer('faults', { path, status, body });
  await learner.open();
  await sees('first (old)');
});

test('a slow server leaves the copy on the screen, and then has the last word', async () => {
  await sends('first');
  await sees('first');
  await sends('second');
  const answer = learner.device.holdAnswers();
  await learner.open();
  expect(seen()).toBe('...');
  await learner.device.clock.pass(3000);
  expect(seen()).toBe('first');
  answer();
  await sees('second');
});

test('a failure without a copy can be tried again', async () => {
  await fails(500);
  await sees('server');
  await sends('first');
  await again();
  expect(seen()).toBe('first');
});

test('what the server does not show any more is not shown from the device either', async () => {
  await sends('first');
  await sees('first');
  await fails(404);
  await again();
  expect(seen()).toBe('notFound');
  learner.goTo('none');
  await learner.open();
  await sees('network');
});

test('nobody sees what another learner has read', async () => {
  await learner.signIn(seed.email);
  await sends('for dewi');
  await again();
  expect(seen()).toBe('for dewi');
  const answer = learner.device.holdAnswers();
  void again();
  const leaving = learner.container.control(sessionProvider).signOut();
  answer();
  await leaving;
  await fails(500);
  await learner.signIn(budi);
  await sees('server');
  learner.goTo('none');
  await again();
  expect(seen()).toBe('network');
});

test('after a change, what was read below its paths is forgotten', async () => {
  await sends('first');
  await sees('first');
  await learner.container.read(storedReads).forget('/api/library');
  learner.goTo('none');
  await learner.open();
  await sees('network');
});

test('of two changes at once none is lost', async () => {
  await sends('first');
  await sees('first');
  const reads = learner.container.read(storedReads);
  const add = (text: string) => reads.amend(path, (data) => `${String(data)}, ${text}`);
  await Promise.all([add('second'), add('third')]);
  const copy = await reads.readCopy({ path, read: String });
  expect(copy?.value).toBe('first, second, third');
});

test('what is shown is read again when the learner chooses the other language', async () => {
  await sends('cat');
  await sees('cat');
  await sends('kucing');
  learner.container.control(localeControllerProvider).setUiLocale('id');
  await sees('kucing');
});
