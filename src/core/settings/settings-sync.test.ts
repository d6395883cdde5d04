import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { ownLevelProvider } from '../account/chosen-level';
import { localeControllerProvider } from '../account/locale';
import { sessionProvider } from '../account/session';
import { budi, TestDevice } from '../account/test-device';
import { TestLearner } from '../account/test-learner';
import { settingsChange } from '../data/outbox/account-changes';
import { outboxProvider } from '../data/sync/providers';
import { CustomPalette } from '../models/palettes';
import type { ThemeChoice } from '../models/settings';
import { ignoreData } from '../network/client';
import { ownPrefs } from '../platform/prefs';
import { preferences } from '../preferences/definitions';
import type { Preference } from '../preferences/preference';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import { settingsBootstrapControllerProvider } from './account-settings';
import { levelSyncControllerProvider } from './level-sync';
import { settingsSyncControllerProvider } from './settings-sync';

const { theme, customPalette, sfxVolume, dataSaver } = preferences;
const path = '/api/user/settings';

let learner: TestLearner;
const sync = () => learner.container.control(settingsSyncControllerProvider);
const state = () => learner.container.read(settingsSyncControllerProvider).saveState;
const becomes = (saveState: string) => expect.poll(state).toBe(saveState);
const rest = () => learner.device.clock.pass(500);
const inForce = <T>(of: Preference<T>) =>
  preferenceValueOf(learner.container.read(preferencesProvider), of);
const chosen = () => inForce(theme);
const sent = async () =>
  (await learner.device.received(path)).map(({ body }) => ({
    ...(body as object),
    clientMutationId: undefined,
  }));
const onAccount = (key: string) =>
  learner.container.read(settingsBootstrapControllerProvider).known?.value.settings?.get(key);
const refuse = () =>
  learner.device.tellServer('faults', { path, status: 409, body: { ok: false } });

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn(seed.email);
  sync();
  await expect.poll(() => onAccount('timezone')).toBe('Asia/Jakarta');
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

test('a level that is refused takes no other choice with it', async () => {
  await learner.device.refuseNext('/api/user/onboarding');
  const read = () => learner.container.read(ownLevelProvider);
  const before = read();
  learner.container.control(levelSyncControllerProvider).changeLevel('n1');
  sync().writeSyncedPreference('dark', theme);
  expect(read()).toBe('n1');
  await rest();
  await becomes('saved');
  await expect.poll(read).toBe(before);
  expect(chosen()).toBe('dark');
});

test('a level that an earlier version left among the settings keeps none of them back', async () => {
  await learner.device.tellServer('faults', { path, status: 400, body: { ok: false } });
  const change = settingsChange({ theme: 'dark', level: 'N3' });
  const { answer } = await learner.container.read(outboxProvider).send(change, ignoreData);
  expect([(await answer).is, (await sent()).at(-1)]).toEqual(['Ok', { theme: 'dark' }]);
});

test('an older choice that fails does not undo a newer one, and that one goes back behind both', async () => {
  await refuse();
  const answer = learner.device.holdAnswers();
  sync().writeSyncedPreference('dark', theme);
  await rest();
  sync().writeSyncedPreference('light', theme);
  await refuse();
  answer();
  await expect.poll(state).toBe('refused');
  expect(chosen()).toBe('light');
  await rest();
  await expect.poll(chosen).toBe('system');
});

test('without a connection a choice holds, and reaches the account once there is one', async () => {
  learner.goTo('none');
  sync().writeSyncedPreference('dark', theme);
  sync().stageAccountSetting('set-searchable', { searchable: false }, { searchable: true });
  await rest();
  await becomes('unreachable');
  sync().writeSyncedPreference('light', theme);
  await rest();
  sync().writeSyncedPreference(true, dataSaver); // which only this device keeps
  expect([chosen(), onAccount('searchable'), inForce(dataSaver)]).toEqual(['light', false, true]);
  learner.goTo('wifi');
  await becomes('saved');
  expect(await sent()).toEqual([{ theme: 'light', searchable: false }]);
});

test('what waits holds after a restart, whatever the account says until it has arrived', async () => {
  learner.goTo('none');
  sync().writeSyncedPreference('dark', theme);
  sync().stageAccountSetting('set-searchable', { searchable: false }, { searchable: true });
  await rest();
  await learner.container.control(sessionProvider).signOut();
  expect(chosen()).toBe('system');
  learner.goTo('wifi');
  await learner.device.tellServer('faults', { path, status: 502, times: 2 });
  await learner.signIn(seed.email);
  sync();
  await expect.poll(() => [chosen(), onAccount('searchable')]).toEqual(['dark', false]);
  await learner.device.clock.pass(10_000);
  expect((await sent()).at(-1)).toEqual({ theme: 'dark', searchable: false });
});

test('a choice whose answer is lost holds, and is sent again', async () => {
  sync().writeSyncedPreference('dark', theme);
  sync().changeUiLocale('id');
  await learner.settle();
  learner.device.loseNextAnswer();
  await rest();
  await becomes('unreachable');
  expect(chosen()).toBe('dark');
  await learner.device.clock.pass(1000);
  await becomes('saved');
  expect(chosen()).toBe('dark');
  expect(learner.container.read(localeControllerProvider).locale).toBe('id');
});

test('an older choice that waits does not undo a newer one for which the device had no room', async () => {
  await learner.device.tellServer('faults', { path, status: 502, times: 1 });
  sync().writeSyncedPreference('dark', theme);
  await rest();
  await becomes('unreachable');
  learner.broken.insertOutboxChoice = () => Promise.reject(new Error('The device is full'));
  sync().writeSyncedPreference('light', theme);
  await rest();
  await becomes('saved');
  await learner.device.clock.pass(10_000);
  expect((await sent()).at(-1)).toEqual({ theme: 'dark' });
  await learner.container.control(settingsBootstrapControllerProvider).refresh();
  expect(onAccount('theme')).toBe('light');
});

test('a choice made while another window signs somebody else in is that of its own learner', async () => {
  const other = learner.container;
  await learner.open();
  const answer = learner.device.holdAnswers();
  const signingIn = learner.signIn(budi);
  await learner.settle();
  other.control(settingsSyncControllerProvider).writeSyncedPreference('dark', theme);
  learner.device.gate = Promise.resolve();
  answer();
  await signingIn;
  await rest();
  await expect.poll(() => emailIn(other)).toBe(budi);
  expect([chosen(), preferenceValueOf(other.read(preferencesProvider), theme)]).toEqual([
    'system',
    'system',
  ]);
  await learner.signIn(seed.email);
  expect(chosen()).toBe('dark');
});

const emailIn = (container: typeof learner.container) => {
  const session = container.read(sessionProvider);
  return session.is === 'active' && session.account.email;
};

test('a choice reaches the account of who signs out at once, and does not follow the next learner', async () => {
  sync().writeSyncedPreference('dark', theme);
  learner.container.control(levelSyncControllerProvider).changeLevel('n3');
  await learner.container.control(sessionProvider).signOut();
  expect([chosen(), await sent()]).toEqual(['system', [{ theme: 'dark' }]]);
  expect(await learner.device.sent('/api/user/onboarding')).toMatchObject([{ level: 'N3' }]);
  sync().writeSyncedPreference('light', theme);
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

test('what is changed back on one device stays so when another one starts that had the choice', async () => {
  const other = await TestLearner.signedIn(seed.email, new TestDevice(learner.device.server));
  const choose = async (...[one, palette]: [ThemeChoice, CustomPalette | null]) => {
    sync().writeSyncedPreference(one, theme);
    sync().writeSyncedPreference(palette, customPalette);
    await rest();
    await becomes('saved');
    await other.open();
    const there = () => other.container.read(preferencesProvider);
    await expect
      .poll(() => [preferenceValueOf(there(), theme), preferenceValueOf(there(), customPalette)])
      .toEqual([one, palette]);
  };
  const palette = { baseHue: 10, accentHue: 20, sparkHue: 30, intensity: 1 };
  await choose('dark', new CustomPalette(palette));
  await choose('system', null);
  // One that stays open follows as soon as it reads the settings again.
  other.container.control(settingsSyncControllerProvider);
  sync().writeSyncedPreference('light', theme);
  await rest();
  await becomes('saved');
  await other.container.control(settingsBootstrapControllerProvider).refresh();
  await expect
    .poll(() => preferenceValueOf(other.container.read(preferencesProvider), theme))
    .toBe('light');
  expect(await sent()).toEqual([
    { theme: 'dark', customPalette: palette },
    { theme: 'system', customPalette: null },
    { theme: 'light' },
  ]);
});

test('what was put back after a refusal is brought to the account by no later start', async () => {
  sync().writeSyncedPreference('dark', theme);
  await rest();
  await becomes('saved');
  learner.container.read(ownPrefs).remove('velunkora_agreed_choices'); // as on a device that was full
  await refuse();
  sync().writeSyncedPreference('light', theme);
  await rest();
  await becomes('refused');
  const other = await TestLearner.signedIn(seed.email, new TestDevice(learner.device.server));
  other.container.control(settingsSyncControllerProvider).writeSyncedPreference('light', theme);
  await other.device.clock.pass(500);
  await other.settle();
  await learner.open();
  await expect.poll(chosen).toBe('light');
});

test('a device that became full brings no older choice back to the account', async () => {
  sync().writeSyncedPreference('dark', theme);
  await rest();
  const { storage } = learner.device;
  const { setItem } = storage;
  storage.setItem = (key, text) => {
    if (key.endsWith(theme.storageKey)) throw new Error('The device is full');
    setItem(key, text);
  };
  sync().writeSyncedPreference('light', theme);
  await rest();
  await becomes('saved');
  await learner.open();
  await expect.poll(chosen).toBe('light');
  expect(await sent()).toEqual([{ theme: 'dark' }, { theme: 'light' }]);
});

/** Chooses here, and opens so many windows at once on another device. Gives what is in force there. */
async function chooseAndOpen(one: ThemeChoice, other: TestLearner, windows = 1) {
  sync().writeSyncedPreference(one, theme);
  await rest();
  await becomes('saved');
  const answer = other.device.holdAnswers();
  const opened = [];
  for (let window = 0; window < windows; window++) {
    await other.open();
    opened.push(other.container);
  }
  answer();
  await other.settle();
  return opened.map((window) => preferenceValueOf(window.read(preferencesProvider), theme));
}

test.each([
  ['two windows open at once', 2, () => {}],
  [
    'there is no room to note what it was',
    1,
    ({ storage }: TestDevice) => {
      const { setItem } = storage;
      storage.setItem = (key, text) => {
        if (key.endsWith('agreed_choices')) throw new Error('The device is full');
        setItem(key, text);
      };
    },
  ],
])('another device does not bring back what it had where %s', async (_, windows, prepare) => {
  const device = new TestDevice(learner.device.server);
  prepare(device);
  const other = await TestLearner.signedIn(seed.email, device);
  expect(await chooseAndOpen('dark', other)).toEqual(['dark']);
  expect(await chooseAndOpen('light', other, windows)).toEqual(Array(windows).fill('light'));
  expect(await sent()).toEqual([{ theme: 'dark' }, { theme: 'light' }]);
});
