import { beforeEach, expect, test } from 'vitest';

import { TestLearner } from '../../../core/account/test-learner';
import { StorageError } from '../../../core/data/database/storage-error';
import { DrawAttempt, readDrawSessionStart } from '../data/draw-records';
import {
  drawSessionControllerProvider,
  type DrawSessionController,
} from './draw-session-controller';
import { currentDrawItem } from './draw-session-state';

let learner: TestLearner;
let session: DrawSessionController;

async function settled<T>(work: Promise<T>): Promise<T> {
  await learner.settle();
  return work;
}

async function start(chars = ['木', 'あ']) {
  learner.container.listen(drawSessionControllerProvider, () => {});
  session = learner.container.control(drawSessionControllerProvider);
  await settled(session.startSession(chars, 'custom'));
}

const attempt = (character: string, mistakes = 0) =>
  new DrawAttempt({ character, mistakes, totalStrokes: 4, duration: 1999.9 });

const passesOf = async (character: string) => {
  const headers = { authorization: `Bearer ${await tokenOf()}` };
  const body = JSON.stringify({ characters: [character] });
  const sent = { method: 'POST', headers, body };
  const reply = await learner.device.server.request('/api/draw/session', sent);
  const { data } = (await reply.json()) as { data: { items: { passCount: number }[] } };
  return data.items[0]?.passCount;
};
const tokenOf = async () => {
  const body = JSON.stringify({ email: 'budi@velunkora.test', password: 'belajar-jepang' });
  const reply = await learner.device.server.request('/auth/login', { method: 'POST', body });
  return ((await reply.json()) as { data: { token: string } }).data.token;
};

beforeEach(async () => {
  learner = await TestLearner.begin();
});

test('what is written passes, the level rises, and the last character leads to the end', async () => {
  await learner.signIn();
  await start();
  for (const id of ['one', 'two']) await settled(session.submitAttempt(attempt('木'), id));
  expect(currentDrawItem(session.state)).toMatchObject({
    passCount: 2,
    effectiveLevel: 'assisted',
  });
  expect(session.state).toMatchObject({
    attemptRecorded: true,
    tally: { attempts: 2, passed: 2, leveledUp: 1, xpEarned: 4 },
  });
  expect(session.state.catalog.get('あ')?.romaji).toBe('a');
  const [sent] = await learner.device.received('/api/draw/attempt');
  expect(sent?.body).toMatchObject({ durationMs: 1999, sessionId: session.state.sessionId });
  await settled(session.advanceItem());
  expect(session.state).toMatchObject({ index: 1, attemptRecorded: false });
  await settled(session.skipItem());
  expect(session.state).toMatchObject({ phase: 'summary', tally: { skipped: 1 } });
});

test('a lost answer is asked for again, and the attempt counts once', async () => {
  await learner.signIn();
  await start();
  await learner.engine?.syncNow();
  await expect.poll(() => session.state.catalog.has('ア')).toBe(true); // nothing else is on its way
  learner.device.loseNextAnswer();
  const kept = await settled(session.submitAttempt(attempt('木'), 'one'));
  expect(session.state).toMatchObject({
    attemptRecorded: true,
    tally: { attempts: 1, passed: 1, xpEarned: 0 },
  });
  await learner.device.clock.pass(1000);
  const verdict = kept.is === 'DrawAttemptKept' && (await kept.verdict);
  expect(verdict).toMatchObject({ passed: true, passCount: 1 });
  expect(session.state.tally).toMatchObject({ attempts: 1, passed: 1, unsaved: 0, xpEarned: 2 });
  expect(await passesOf('木')).toBe(1);
});

test('what was written in a tunnel reaches the server, also when the learner has gone on', async () => {
  await learner.signIn();
  await start();
  learner.goTo('none');
  expect(await settled(session.submitAttempt(attempt('木'), 'one'))).toMatchObject({
    is: 'DrawAttemptKept',
    passed: true,
  });
  await settled(session.advanceItem());
  learner.goTo('wifi');
  await learner.settle();
  expect(session.state).toMatchObject({ attemptRecorded: false, tally: { xpEarned: 2 } });
  expect(session.state.items.map(({ passCount }) => passCount)).toEqual([1, 0]);
  expect(await passesOf('木')).toBe(1);
});

test('an attempt that neither the server nor a full device keeps can be sent again', async () => {
  await learner.signIn();
  await start();
  learner.goTo('none');
  learner.broken.insertOutboxEntry = () =>
    Promise.reject(new StorageError({ problem: 'full', text: '' }));
  const lost = await settled(session.submitAttempt(attempt('木'), 'one'));
  expect(lost.is).toBe('DrawAttemptUnsaved');
});

test('a verdict that comes late belongs to its own character', async () => {
  await learner.signIn();
  await start();
  const release = learner.device.holdAnswers();
  const late = session.submitAttempt(attempt('木'), 'one');
  const next = session.skipItem();
  release();
  await settled(Promise.all([late, next]));
  expect(session.state).toMatchObject({ index: 1, attemptRecorded: false });
  expect(session.state.items.map(({ passCount }) => passCount)).toEqual([1, 0]);
});

test.each([
  [3, true],
  [4, false],
])('for a guest with %i mistakes the device decides', async (mistakes, passed) => {
  await start();
  expect(await session.submitAttempt(attempt('木', mistakes), 'one')).toMatchObject({ passed });
  expect(session.state).toMatchObject({ localOnly: true, tally: { attempts: 1, xpEarned: 0 } });
  expect(await learner.device.received('/api/draw/attempt')).toHaveLength(0);
});

test('a session that could not begin begins with the next try', async () => {
  learner.goTo('none');
  await start();
  expect(session.state).toMatchObject({ phase: 'halted', failure: { is: 'network' } });
  learner.goTo('wifi');
  await settled(session.startSession(['木'], 'custom'));
  expect(session.state).toMatchObject({ phase: 'running', failure: null });
  await start(['x']);
  expect(session.state.items).toHaveLength(1); // one that runs is not begun again
});

test.each([
  ['overdue', 'overdue'],
  ['new', 'isNew'],
  [null, 'isNew'],
])('a character that the server calls %s is %s', (given, dueState) => {
  const { items } = readDrawSessionStart({ items: [{ dueState: given }] });
  expect(items).toMatchObject([{ dueState }]);
});
