import { beforeEach, expect, test, vi } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { localeControllerProvider } from '../account/locale';
import { sessionProvider } from '../account/session';
import { budi } from '../account/test-device';
import { TestLearner } from '../account/test-learner';
import { preferences } from '../preferences/definitions';
import type { Preference } from '../preferences/preference';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import { settingsBootstrapControllerProvider } from './account-settings';
import { settingsSyncControllerProvider } from './settings-sync';

const { theme, sfxVolume, dataSaver } = preferences;
const path = '/api/user/settings';

let learner: TestLearner;
const sync = () => learner.container.control(settingsSyncControllerProvider);
const state = () => learner.container.read(settingsSyncControllerProvider).saveState;
const becomes = (saveState: string) => vi.waitFor(() => expect(state()).toBe(saveState));
const rest = () => learner.device.clock.pass(500);
const inForce = <T>(of: Preference<T>) =>
  preferenceValueOf(learner.container.read(preferencesProvider), of);
const chosen = () => inForce(theme);
const sent = async () => (await learner.device.received(path)).map(({ body }) => body);
const onAccount = (key: string) =>
  learner.container.read(settingsBootstrapControllerProvider).known?.value.settings?.get(key);
const refuse = () =>
  learner.device.tellServer('faults', { path, status: 400, body: { ok: false } });

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn(seed.email);
  sync();
  await vi.waitFor(() => expect(onAccount('timezone')).toBe('Asia/Jakarta'));
});

test('quick choices take effect at once and are saved in one request', async () => {
  for (const volume of [90, 50, 30]) sync().writeSyncedPreference(volume, sfxVolume);
  sync().writeSyncedPreference(true, dataSaver);
  sync().writeSyncedPreference('dark', theme);
  expect([chosen(), state(), await sent()]).toEqual(['dark', 'saving', []]);
  await rest();
  await becomes('saved');
  expect(await sent()).toEqual([{ sfxVolume: 30, theme: 'dark' }]);
  expect([onAccount('theme'), onAccount('sfxVolume')]).toEqual(['dark', 30]);
});

test('what the account refuses is as it was before the first of the choices', async () => {
  await refuse();
  sync().writeSyncedPreference('dark', theme);
  sync().writeSyncedPreference('light', theme);
  sync().changeUiLocale('id');
  sync().stageAccountSetting('set-searchable', { searchable: false }, { searchable: true });
  expect([
    learner.container.read(localeControllerProvider).locale,
    onAccount('searchable'),
  ]).toEqual(['id', false]);
  await rest();
  await becomes('refused');
  expect(chosen()).toBe('system');
  expect([
    learner.container.read(localeControllerProvider).locale,
    onAccount('searchable'),
  ]).toEqual(['en', true]);
});

test('an older choice that fails does not undo a newer one, and that one goes back behind both', async () => {
  await refuse();
  const answer = learner.device.holdAnswers();
  sync().writeSyncedPreference('dark', theme);
  await rest();
  sync().writeSyncedPreference('light', theme);
  await refuse();
  answer();
  await vi.waitFor(() => expect(state()).toBe('refused'));
  expect(chosen()).toBe('light');
  await rest();
  await vi.waitFor(() => expect(chosen()).toBe('system'));
});

test('without a connection a choice is put back, and others wait until there is one', async () => {
  learner.goTo('none');
  sync().writeSyncedPreference('dark', theme);
  await rest();
  await becomes('unreachable');
  expect(chosen()).toBe('system');
  expect(sync().writeSyncedPreference('light', theme)).toBe('unreachable');
  expect(chosen()).toBe('system');
  sync().writeSyncedPreference(true, dataSaver); // which only this device keeps
  expect(inForce(dataSaver)).toBe(true);
  learner.goTo('wifi');
  await becomes('idle');
  expect(sync().writeSyncedPreference('light', theme)).toBe('staged');
});

test('a choice whose answer is lost is in force again once the account says that it has it', async () => {
  sync().writeSyncedPreference('dark', theme);
  sync().changeUiLocale('id');
  await learner.settle();
  await learner.device.tellServer('faults', {
    path: '/api/settings/bootstrap',
    status: 502,
    times: 2,
  });
  learner.device.loseNextAnswer();
  await rest();
  await becomes('unreachable');
  expect(chosen()).toBe('system');
  await learner.device.clock.pass(5000);
  await becomes('idle');
  expect(chosen()).toBe('dark');
  expect(learner.container.read(localeControllerProvider).locale).toBe('id');
});

test('a choice reaches the account of who signs out at once, and does not follow the next learner', async () => {
  sync().writeSyncedPreference('dark', theme);
  await learner.container.control(sessionProvider).signOut();
  expect([chosen(), await sent()]).toEqual(['system', [{ theme: 'dark' }]]);
  expect(sync().writeSyncedPreference('light', theme)).toBe('staged');
  await rest();
  expect([chosen(), state()]).toEqual(['light', 'idle']);
  await learner.signIn(budi);
  expect(await sent()).toEqual([{ theme: 'dark' }, { theme: 'light' }]);
  await learner.container.control(sessionProvider).signOut();
  await learner.signIn(seed.email);
  expect(chosen()).toBe('dark');
});

test('a sign-out does not wait for a server that says nothing', async () => {
  learner.device.holdAnswers();
  sync().writeSyncedPreference('dark', theme);
  const leaving = learner.container.control(sessionProvider).signOut();
  await learner.device.clock.pass(2000);
  await leaving;
  expect(learner.container.read(sessionProvider).is).toBe('guest');
});

/** Asks for the settings as they are now; the answer comes with what this gives. */
async function readSlowly(): Promise<() => Promise<void>> {
  const answer = learner.device.holdAnswers();
  const reading = learner.container.control(settingsBootstrapControllerProvider).refresh();
  await learner.settle();
  learner.device.gate = Promise.resolve();
  return () => (answer(), reading);
}

test('an older answer does not say what became of a choice whose own answer is lost', async () => {
  const answer = await readSlowly();
  learner.device.loseNextAnswer();
  sync().writeSyncedPreference('dark', theme);
  await rest();
  await answer();
  await becomes('idle');
  expect(chosen()).toBe('dark');
});

async function restartOffline(): Promise<void> {
  await learner.settle();
  learner.goTo('none');
  await learner.open();
  learner.container.control(settingsBootstrapControllerProvider);
  await learner.settle();
}

test('a choice that was saved while the settings were being read stays, though their answer is older', async () => {
  const answer = await readSlowly();
  sync().stageAccountSetting('set-searchable', { searchable: false }, { searchable: true });
  await rest();
  await becomes('saved');
  await answer();
  expect(onAccount('searchable')).toBe(false);
  await restartOffline();
  expect(onAccount('searchable')).toBe(false);
});

test('without a connection the settings are there after a restart, as they were saved last', async () => {
  sync().stageAccountSetting('set-searchable', { searchable: false }, { searchable: true });
  await rest();
  await becomes('saved');
  await restartOffline();
  expect([onAccount('searchable'), onAccount('timezone')]).toEqual([false, 'Asia/Jakarta']);
});
