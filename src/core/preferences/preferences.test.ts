import { expect, test } from 'vitest';

import { MemoryStorage } from '../platform/memory-storage';
import { Prefs, prefsProvider } from '../platform/prefs';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { allPreferences, preferences, syncedPreferences } from './definitions';
import {
  accountPatchFor,
  accountValueOf,
  decodeOrDefault,
  encodePrefValue,
  type Preference,
} from './preference';
import { preferencesProvider, preferenceValueOf } from './preferences';
import { reconcilePreferences } from './reconcile';

const { ttsRate, sfxVolume, sfxEnabled, colorPreset, mascot, contrast, customPalette } =
  preferences;
const { syncOverCellular, celebrations, dataSaver } = preferences;

test.each<[Preference<unknown>, unknown, unknown]>([
  [sfxEnabled, 'off', false],
  [sfxEnabled, 'On', true],
  [sfxEnabled, 'no', true],
  [ttsRate, '200', 150],
  [ttsRate, ' 120 ', 120],
  [ttsRate, '100.5', 101],
  [ttsRate, '-0.5', 50],
  [ttsRate, '', 100],
  [sfxVolume, '-5', 0],
  [colorPreset, 'ai', 'wakatake'],
  [colorPreset, 'nowhere', 'wakatake'],
  [mascot, '  ', 'karasu'],
  [contrast, true, 'high'],
  [contrast, 'normal', 'system'],
  [contrast, 'HIGH', 'system'],
  [syncOverCellular, 'wifi_and_cellular', 'wifiAndCellular'],
])('%#: stored as %s', (preference, stored, value) => {
  expect(decodeOrDefault(preference, stored)).toBe(value);
});

test.each([
  ['10-20-30-1.0', 'CustomPalette(10-20-30-1.0)'],
  ['10-20-30-1.23456', 'CustomPalette(10-20-30-1.235)'],
  [{ baseHue: 1, accentHue: 2, sparkHue: 3, intensity: 0.4 }, 'CustomPalette(1-2-3-0.4)'],
  ['10-20-30', 'null'],
  ['360-20-30-1.0', 'null'],
  ['10.5-20-30-1.0', 'null'],
  ['10-20-30-1.7', 'null'],
  [{ baseHue: 1, accentHue: 2, sparkHue: 3 }, 'null'],
])('a palette from %j', (stored, text) => {
  expect(String(customPalette.decode(stored))).toBe(text);
});

test('a choice is kept on the device and told to the account; a default leaves no trace', () => {
  const storage = new MemoryStorage();
  const container = new Container([override(prefsProvider, () => new Prefs(storage))]);
  const control = container.control(preferencesProvider);
  expect(control.applySettingValue('dark', preferences.theme)).toEqual({ theme: 'dark' });
  expect(control.applySettingValue(true, dataSaver)).toEqual({});
  expect(storage.getItem('velunkora_theme')).toBe('dark');
  expect(preferenceValueOf(container.read(preferencesProvider), preferences.theme)).toBe('dark');
  control.forgetSyncedPreferences();
  expect(storage.getItem('velunkora_theme')).toBeNull();
  expect(preferenceValueOf(container.read(preferencesProvider), dataSaver)).toBe(true);
});

test('what an older answer has brought back in another window is no choice for the next start', () => {
  const storage = new MemoryStorage();
  const open = () =>
    new Container([override(prefsProvider, () => new Prefs(storage))]).control(preferencesProvider);
  const [older, newer] = [{ theme: 'light' }, { theme: 'dark' }];
  const [one, other] = [open(), open()];
  one.reconcileWith(newer);
  const starting = open();
  const before = starting.state;
  other.reconcileWith(older);
  starting.reconcileWith(newer, before);
  const next = open();
  expect(next.reconcileWith(newer)).toEqual({});
  expect(preferenceValueOf(next.state, preferences.theme)).toBe('dark');
});

test('every preference has a name and places of its own, and reads what it writes there', () => {
  expect(allPreferences.map(({ name }) => name)).toEqual(Object.keys(preferences));
  const onDevice = allPreferences.map(({ storageKey }) => storageKey);
  expect(onDevice).toEqual([...new Set(onDevice)]);
  const onAccount = syncedPreferences.map(({ accountKey }) => accountKey);
  expect(onAccount).toEqual([...new Set(onAccount)]);
  for (const of of allPreferences) {
    const written = [encodePrefValue(of, of.defaultValue), accountValueOf(of, of.defaultValue)];
    expect(written.map((one) => of.decode(one))).toEqual([of.defaultValue, of.defaultValue]);
  }
});

test.each([
  ['the device wins', sfxEnabled, 'off', true, null, { sfxEnabled: false }],
  ['the account fills a gap', celebrations, null, false, false, {}],
  ['nothing readable anywhere', celebrations, null, 'maybe', null, {}],
  ['an unreadable text counts as none', celebrations, 'maybe', false, false, {}],
  ['the account has none', sfxEnabled, 'off', undefined, null, { sfxEnabled: false }],
  ['the account has what only a newer version reads', sfxEnabled, 'off', 'quiet', null, {}],
  ['the same by another name', colorPreset, 'ai', 'wakatake', null, {}],
  ['the same after clamping', ttsRate, '200', 150, null, {}],
])('reconciled: %s', (_, preference, device, account, adopted, patch) => {
  const { accountKey, name } = preference;
  const texts = new Map(device === null ? [] : [[name, device]]);
  const result = reconcilePreferences({ [accountKey ?? '']: account }, texts);
  expect(result.patch).toEqual(patch);
  expect(result.adoptions.map(({ value }) => value)).toEqual(adopted === null ? [] : [adopted]);
});

test('no palette of one’s own is told as such', () => {
  expect(accountPatchFor(customPalette, null)).toEqual({ customPalette: null });
});
