import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../../server/shared/learners';
import { sessionProvider } from '../../../core/account/session';
import { budi, TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { storedReads } from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { ownPrefs } from '../../../core/platform/prefs';
import { preferences } from '../../../core/preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../../../core/preferences/preferences';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { tourLedgerProvider } from '../../../core/tours/tour-ledger';
import { collectedHere } from '../../collection/collect-word';
import { deleteAccount, resetProgress } from './own-data';

let learner: TestLearner;
const tables = ['cards', 'local_reviews', 'lesson_progress', 'outbox_entries', 'sync_cursors'];
const kept = () =>
  [...tables, 'content_cache_entries'].map(
    (name) => learner.db.rows<{ count: number }>(`SELECT count(*) AS count FROM ${name}`)[0]?.count,
  );
const account = () => learner.container.read(sessionProvider);

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn(seed.email);
  await learner.engine?.syncNow();
  const reads = learner.container.read(storedReads);
  await reads.read({ path: '/api/settings/bootstrap', read: (data) => data });
  await learner.settle();
});

test('a learner begins anew, with new cards and the first questions', async () => {
  const outbox = learner.container.read(outboxProvider);
  learner.goTo('none');
  await outbox.enqueueMutation('a', 'lesson.step', '/api/learn/lessons/x/steps/0/complete', {});
  learner.goTo('wifi');
  const before = kept()[0] ?? 0;
  expect(before).toBeGreaterThan(100);
  expect(await resetProgress(learner.container)).toMatchObject({ is: 'Ok' });
  await learner.settle();
  expect(kept()[0]).toBe(0);
  expect(kept()[3]).toBe(0);
  expect(learner.container.read(tourLedgerProvider).size).toBe(0);
  const session = account();
  expect(session.is === 'active' && session.account.settings.has('onboardedAt')).toBe(false);
  await learner.container.read(storedReads).read({ path: '/api/flashcard/hub', read: String });
  await learner.engine?.syncNow();
  expect(kept()[0]).toBeGreaterThan(20);
});

test('who begins anew can collect the same words again', async () => {
  learner.container.control(collectedHere).add([7]);
  await resetProgress(learner.container);
  expect(learner.container.read(collectedHere).has(7)).toBe(false);
});

test('a reset that the server refuses changes nothing', async () => {
  const known = () => [kept(), [...learner.container.read(tourLedgerProvider).keys()]];
  const before = known();
  await learner.device.tellServer('faults', { path: '/api/user/progress', status: 500 });
  expect(await resetProgress(learner.container)).toMatchObject({ is: 'Err' });
  expect(known()).toEqual(before);
});

test.each(['arrives', 'is lost'])('an account is deleted when the answer %s', async (answer) => {
  const sync = learner.container.control(settingsSyncControllerProvider);
  sync.writeSyncedPreference('large', preferences.readingTextSize);
  sync.writeSyncedPreference('dark', preferences.theme);
  sync.changeUiLocale('id');
  await learner.device.clock.pass(500);
  if (answer === 'is lost') learner.device.loseNextAnswer();
  expect(await deleteAccount(learner.container)).toMatchObject({ is: 'Ok' });
  expect([account().is, learner.device.secure.size]).toEqual(['guest', 0]);
  expect(kept()).toEqual(tables.map(() => 0).concat(0));
  const { storage } = learner.device;
  const names = Array.from({ length: storage.length }, (_, index) => storage.key(index));
  expect(new Set(names)).toEqual(new Set(['velunkora_ui_locale', 'velunkora_reading_text_size']));
  const state = learner.container.read(preferencesProvider);
  const { readingTextSize, theme } = preferences;
  const chosen = [preferenceValueOf(state, readingTextSize), preferenceValueOf(state, theme)];
  expect(chosen).toEqual(['large', 'system']);
});

const ban = { kind: 'BANNED', expiresAt: null, reason: '' };
test.each<[string, (device: TestDevice) => Promise<unknown>, isKept: boolean]>([
  [
    'was deleted on another device',
    async ({ server }) => {
      const other = await TestLearner.signedIn(seed.email, new TestDevice(server));
      await deleteAccount(other.container);
    },
    false,
  ],
  [
    'has a new password',
    (device) => device.tellServer('learner', { email: seed.email, tokenNumber: 9 }),
    true,
  ],
  ['is banned', (device) => device.tellServer('learner', { email: seed.email, block: ban }), true],
  [
    'is refused by something on the way to the server',
    (device) => device.tellServer('faults', { path: '/auth', status: 401, body: '<p>', times: 9 }),
    true,
  ],
])(
  'what another device has is erased only with the account: one that %s',
  async (_, happens, isKept) => {
    learner.goTo('none');
    const outbox = learner.container.read(outboxProvider);
    await outbox.enqueueMutation('a', 'lesson.step', '/api/learn/lessons/x/steps/0/complete', {});
    const own = learner.container.read(ownPrefs);
    own.write('velunkora_draft letter', '{}');
    await happens(learner.device);
    learner.goTo('wifi');
    await learner.container.control(sessionProvider).refreshSession(true);
    await learner.settle();
    expect([kept()[0] !== 0, kept()[3] !== 0, own.keys.length > 0]).toEqual([
      isKept,
      isKept,
      isKept,
    ]);
  },
);

test('nothing goes where it is unknown whether the account is deleted', async () => {
  learner.device.storage.removeItem('velunkora_last_account_id'); // as on a device that was full
  await learner.device.tellServer('learner', { email: seed.email, tokenNumber: 9 });
  learner.device.loseNextAnswer();
  expect(await deleteAccount(learner.container)).toMatchObject({ is: 'Err' });
  await learner.settle();
  expect(kept()[0]).toBeGreaterThan(100);
});

test('what the store could not forget goes at the next start', async () => {
  learner.broken.forgetLearner = () => Promise.reject(new Error('busy'));
  await deleteAccount(learner.container);
  expect(kept()[0]).toBeGreaterThan(100);
  delete learner.broken.forgetLearner;
  await learner.open();
  await expect.poll(() => kept()[0]).toBe(0);
});

test('another learner on the device keeps what waits there', async () => {
  learner.goTo('none');
  const outbox = learner.container.read(outboxProvider);
  await outbox.enqueueMutation('a', 'lesson.step', '/api/learn/lessons/x/steps/0/complete', {});
  await learner.container.control(sessionProvider).signOut();
  learner.goTo('wifi');
  await learner.signIn(budi);
  await deleteAccount(learner.container);
  expect(kept()[3]).toBe(1);
});
