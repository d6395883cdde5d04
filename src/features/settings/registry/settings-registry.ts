/*
 * Joins the lists of the single sections into one registry and hands out the entries of one
 * section. Moving a spread moves its whole group.
 */
import { accountEntries } from './account-entries';
import { appearanceEntries } from './appearance-entries';
import { audioEntries } from './audio-entries';
import { dataEntries } from './data-entries';
import { deviceEntries } from './device-entries';
import { notificationsEntries } from './notifications-entries';
import { privacyEntries } from './privacy-entries';
import type { SettingsSection } from './section-copy';
import type { SettingEntry } from './setting-entry';
import { studyEntries } from './study-entries';

/** Every setting, in the order of the page. */
export const settingsRegistry: readonly SettingEntry[] = [
  ...accountEntries,
  ...appearanceEntries,
  ...audioEntries,
  ...studyEntries,
  ...deviceEntries,
  ...notificationsEntries,
  ...privacyEntries,
  ...dataEntries,
];

/**
 * Goes by each entry's own section field and keeps the registry order. It builds a new array on
 * each call, empty when nothing matches.
 */
export const entriesOf = (section: SettingsSection): readonly SettingEntry[] =>
  settingsRegistry.filter((entry) => entry.section === section);
