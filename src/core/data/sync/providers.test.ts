import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../../server/shared/learners';
import { adoptionQueueProvider } from '../../account/adoption';
import { budi, TestDevice, type TestWindow } from '../../account/test-device';
import { override } from '../../state/provider';
import { memoryStore } from '../database/memory-store';
import { appDatabaseProvider, lastingStore } from '../database/provider';
import { adoptionQueue, outboxProvider, syncStatus } from './providers';
import { failedWork } from './waiting-work';

let device: TestDevice;
let app: TestWindow;
let isAskedToLast: boolean;
beforeEach(async () => {
  isAskedToLast = false;
  const { store } = await memoryStore();
  device = new TestDevice();
  app = await device.open([
    override(appDatabaseProvider, () => store),
    override(lastingStore, async () => void (isAskedToLast = true)),
    override(adoptionQueueProvider, adoptionQueue),
  ]);
  app.container.subscribe(syncStatus, () => {});
  app.container.subscribe(failedWork, () => {});
});

const collect = (wordId: unknown) =>
  app.container
    .read(outboxProvider)
    .enqueueMutation(`word ${String(wordId)}`, 'collection.collect', '/api/collection', { wordId });
const pending = () => app.container.read(syncStatus)?.pending;
const arrived = async () =>
  (await device.received('/api/collection')).map(({ body }) => (body as { wordId: number }).wordId);

test('what a learner could not send waits for their next sign-in', async () => {
  await app.signIn();
  device.isOnline = false;
  await collect(7);
  await device.clock.pass(10);
  expect(pending()).toBe(1);
  await app.session.signOut();
  device.isOnline = true;
  await app.signIn(budi);
  await device.clock.pass(10);
  expect([app.who, pending(), await arrived()]).toEqual([budi, 0, []]);
  await app.signIn();
  await device.clock.pass(10);
  expect([app.who, pending(), await arrived()]).toEqual([seed.email, 0, [7]]);
});

test('what was done before it was known who is signed in is theirs', async () => {
  await collect(7);
  await app.signIn();
  await device.clock.pass(10);
  expect([pending(), await arrived()]).toEqual([0, [7]]);
});

test('whether the store may last is asked once something was done, not at the start', async () => {
  await app.signIn();
  await device.clock.pass(10);
  expect(isAskedToLast).toBe(false);
  await collect(7);
  expect(isAskedToLast).toBe(true);
});

test('what the server refuses is listed, without being asked for', async () => {
  await app.signIn();
  expect(app.container.read(failedWork)).toEqual([]);
  await collect('no number');
  await device.clock.pass(10);
  expect(app.container.read(failedWork)).toMatchObject([{ lastError: 'bad_request' }]);
});

test('a step of a lesson that is no more is refused at once, and holds up nothing', async () => {
  await app.signIn();
  const path = '/api/learn/lessons/gone/steps/1/complete';
  await app.container.read(outboxProvider).enqueueMutation('step', 'lesson.step', path);
  await collect(7);
  await device.clock.pass(5000);
  expect([await arrived(), await device.received(path)]).toMatchObject([[7], [{ path }]]);
  expect(app.container.read(failedWork)).toMatchObject([{ lastError: 'not_found' }]);
});

test('each change goes out as the request that it was queued as', async () => {
  await app.signIn();
  const outbox = app.container.read(outboxProvider);
  await outbox.enqueueMutation('a', 'setting', '/api/user/settings', { theme: 'dark' }, 'PATCH');
  await outbox.enqueueMutation('b', 'collection.remove', '/api/collection/7', {}, 'DELETE');
  await device.clock.pass(10);
  expect(await device.received('/api')).toEqual(
    expect.arrayContaining([
      {
        method: 'PATCH',
        path: '/api/user/settings',
        body: { theme: 'dark', clientMutationId: 'a' },
      },
      { method: 'DELETE', path: '/api/collection/7', body: {} },
    ]),
  );
});

test('a guest has no status', () => expect(app.container.read(syncStatus)).toBeNull());
