import type { UiLocale } from '../../../core/models/account';
import type { Both } from '../../../core/text/language';
import { accountActions } from '../registry/account-entries';
import type { SettingEntry } from '../registry/setting-entry';
import { settingsRegistry } from '../registry/settings-registry';

/** What contains the query in the language of the interface, in the order of the page. */
export function searchSettings(query: string, locale: UiLocale): readonly SettingEntry[] {
  const needle = query.trim().toLowerCase();
  if (needle === '') return [];
  const all = [...settingsRegistry, ...accountActions];
  return all.filter((entry) => settingEntryMatches(entry, needle, locale));
}

function settingEntryMatches(
  { title, description, keywords = [] }: SettingEntry,
  needle: string,
  locale: UiLocale,
): boolean {
  const texts: readonly Both[] = [title, description, ...keywords];
  return texts.some((text) => text[locale].toLowerCase().includes(needle));
}
