import { beforeEach, expect, test } from 'vitest';

import { accountIdOf } from '../../account/account';
import { readChoiceId } from '../../account/choice-id';
import { sessionProvider } from '../../account/session';
import { budi, TestDevice, type TestWindow } from '../../account/test-device';
import type { NetworkClass } from '../../models/sync';
import { Ok } from '../../network/failure';
import { networkClassProvider } from '../../platform/connectivity';
import { mapOrEmpty } from '../../records/json/values';
import { override } from '../../state/provider';
import type { Database } from '../database/database';
import { memoryStore } from '../database/memory-store';
import type { Store } from '../database/operations';
import { appDatabaseProvider } from '../database/provider';
import { outboxProvider, syncEngineProvider, syncStatus } from '../sync/providers';
import { syncPushPath } from '../sync/push-protocol';
import { outboxEntries } from '../tables/schema';
import { settingsChange, tourCompletion } from './account-changes';
import { studyChange, type Change } from './queued-change';

const path = '/api/collection';
const word = { kind: 'collection.collect', path, body: { wordId: 7 } };
const isNew = (data: unknown) => mapOrEmpty(data).created === true;

let device: TestDevice;
let db: Database;
let store: Store;
let app: TestWindow;
beforeEach(async () => {
  ({ db, store } = await memoryStore());
  device = new TestDevice();
  app = await open('wifi');
  await app.signIn();
});

async function open(network: NetworkClass): Promise<TestWindow> {
  const window = await device.open([
    override(appDatabaseProvider, () => store),
    override(networkClassProvider, () => network),
  ]);
  window.container.subscribe(syncStatus, () => {});
  return window;
}

const send = ({ container } = app) => container.read(outboxProvider).send(word, isNew);
const waiting = () => outboxEntries.select(db).map(({ status }) => status);

test('a change lies on the device before it is sent, and its answer comes back', async () => {
  const answer = device.holdAnswers();
  const { isKept, soon } = await send();
  expect([isKept, waiting()]).toEqual([true, ['pending']]);
  answer();
  expect([await soon, waiting()]).toEqual([Ok(true), []]);
});

test('who waits for a change is told when it takes longer, and of the answer when it comes', async () => {
  device.isOnline = false;
  const { soon, answer } = await send();
  expect([await soon, waiting()]).toEqual([null, ['pending']]);
  device.isOnline = true;
  await device.clock.pass(1000);
  expect([await answer, waiting()]).toEqual([Ok(true), []]);
});

test('who needs the answer to go on hears at once that it takes longer, and then the answer', async () => {
  const heard: unknown[] = [];
  const ask = () => app.container.read(outboxProvider).ask(word, isNew, (one) => heard.push(one));
  device.loseNextAnswer();
  await ask();
  expect([heard, waiting()]).toEqual([[null], ['pending']]);
  await device.clock.pass(1000);
  expect([heard, waiting()]).toEqual([[null, Ok(true)], []]);
});

test('a command is done once it is safe, and who waits for more is told when it has arrived', async () => {
  let arrivals = 0;
  const deliver = () => app.container.read(outboxProvider).deliver(word, () => arrivals++);
  expect([await deliver(), arrivals]).toEqual([Ok('arrived'), 1]);
  device.isOnline = false;
  expect([await deliver(), arrivals]).toEqual([Ok('waiting'), 1]);
  device.isOnline = true;
  await device.clock.pass(1000);
  expect(arrivals).toBe(2);
});

test('what a guest gives is judged and not kept', async () => {
  await app.session.signOut();
  const heard: unknown[] = [];
  device.isOnline = false;
  await app.container.read(outboxProvider).ask(word, isNew, (one) => heard.push(one));
  expect([heard, waiting()]).toMatchObject([[{ failure: { is: 'network' } }], []]);
});

test('the answer reaches the window that waits for it when another one has sent the change', async () => {
  const inTunnel = await open('none');
  const { soon, answer } = await send(inTunnel);
  expect(await soon).toBeNull();
  await app.container.read(syncEngineProvider)?.pushOutbox();
  expect(await answer).toEqual(Ok(true));
});

test('a refusal is told to who waits for it, and else listed', async () => {
  const body = { ok: false, error: 'ARCHIVED' };
  const refuse = () => device.tellServer('faults', { path, status: 409, body });
  await refuse();
  const { soon } = await send();
  expect(await soon).toMatchObject({ failure: { is: 'conflict' } });
  await device.clock.pass(10);
  expect([waiting(), app.container.read(syncStatus)?.failed]).toEqual([[], 0]);
  await refuse();
  await app.container.read(outboxProvider).enqueue(word);
  await device.clock.pass(10);
  expect([waiting(), app.container.read(syncStatus)?.failed]).toEqual([['rejected'], 1]);
});

const refusal = { status: 400, body: { ok: false }, times: 9 };
const uuid: unknown = expect.stringMatching(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);

test.each<[string, Change, object]>([
  ['a collected word', { ...word, isDated: true }, { wordId: 7, clientMutationId: uuid }],
  ['a paused word', { ...word, method: 'DELETE', isDated: true }, {}],
  ['a setting', settingsChange({ theme: 'dark' }), { theme: 'dark' }],
  ['a tour', tourCompletion('welcome'), {}],
])(
  'a server that refuses what it does not expect hears of %s in fewer words',
  async (_, change, least) => {
    await device.tellServer('faults', { ...refusal, path: change.path });
    await app.container.read(outboxProvider).enqueue(change);
    await device.clock.pass(10);
    const said = await device.sent(change.path);
    expect(said[0]).toHaveProperty('clientMutationId'); // else a repeat, or an older one, would count
    expect(said).toContainEqual(least);
  },
);

test('a late review says when it was done, and to a server that takes one time only when it counts', async () => {
  const userId = accountIdOf(app.container.read(sessionProvider)) ?? '';
  const late = device.clock.now() - 20 * 86_400_000;
  await store.insertOutboxEntry(studyChange(userId, 'review.word', {}, late));
  await device.tellServer('faults', { ...refusal, path: syncPushPath, times: 1 });
  await app.container.read(syncEngineProvider)?.pushOutbox();
  const told = (await device.sent(syncPushPath)).map((body) => JSON.stringify(body));
  expect(told.map((body) => body.includes('doneAt'))).toEqual([true, false]);
});

test('what was refused while nobody waited can be sent again, also without a connection', async () => {
  const again = { ...word, clientMutationId: 'one' };
  await device.tellServer('faults', { path, status: 409, body: { ok: false }, times: 1 });
  const outbox = app.container.read(outboxProvider);
  await outbox.enqueue(again);
  await device.clock.pass(10);
  expect(waiting()).toEqual(['rejected']);
  device.isOnline = false;
  const { isKept, soon, answer } = await outbox.send(again, isNew);
  expect([isKept, await soon, waiting()]).toEqual([true, null, ['pending']]);
  device.isOnline = true;
  await device.clock.pass(1000);
  expect([await answer, waiting()]).toEqual([Ok(true), []]);
});

test('on a device that keeps nothing, a change is done when the server says so', async () => {
  store = new Proxy(store, {
    get: (whole, name: keyof Store) =>
      name === 'insertOutboxEntry' ? () => Promise.reject(new Error('full')) : whole[name],
  });
  app = await open('wifi');
  const first = await send();
  expect([first.isKept, await first.soon]).toEqual([false, Ok(true)]);
  const enqueue = () => app.container.read(outboxProvider).enqueue(word);
  await enqueue();
  expect(await device.received(path)).toHaveLength(2);
  device.isOnline = false;
  expect(await (await send()).soon).toMatchObject({ failure: { is: 'cancelled' } });
  await expect(enqueue()).rejects.toThrow('full');
});

test('a newer choice takes the place of those that wait, and says what they said', async () => {
  device.isOnline = false;
  const outbox = app.container.read(outboxProvider);
  const choose = (body: object) =>
    outbox.enqueue({ kind: 'look', path: '/api/look', body: { ...body }, isChoice: true });
  await choose({ theme: 'dark', motion: 'full' });
  await device.clock.pass(10);
  await choose({ theme: 'light' });
  const [only, ...others] = outboxEntries.select(db);
  const { clientMutationId } = only ?? {};
  const { theme = 0, motion } = readChoiceId(clientMutationId ?? '').times;
  expect(theme).toBeGreaterThan(motion ?? theme);
  const said = { theme: 'light', motion: 'full', clientMutationId };
  expect([JSON.parse(only?.payload ?? ''), others]).toEqual([said, []]);
});

test('an outbox belongs to the learner who had it when they acted', async () => {
  const outbox = app.container.read(outboxProvider);
  const dewi = accountIdOf(app.container.read(sessionProvider));
  await app.signIn(budi);
  await outbox.enqueue(word);
  await device.clock.pass(10);
  expect(outboxEntries.select(db)).toMatchObject([{ userId: dewi, status: 'pending' }]);
  expect(await device.received(path)).toEqual([]);
});
