import type { UiLocale } from '../../../core/models/account';
import type { Both } from '../../../core/text/language';
import { SettingsSection, settingsSections } from '../sections/all-sections';
import type { SettingEntry } from '../setting-entry';

export interface FoundSetting {
  readonly section: SettingsSection;
  readonly entry: SettingEntry;
}

/** What contains the query in the language of the interface, in the order of the page. */
export function searchSettings(query: string, locale: UiLocale): readonly FoundSetting[] {
  const needle = query.trim().toLowerCase();
  if (needle === '') return [];
  return SettingsSection.members.flatMap((section) =>
    settingsSections[section].entries
      .filter((entry) => settingEntryMatches(entry, needle, locale))
      .map((entry) => ({ section, entry })),
  );
}

function settingEntryMatches(
  { title, description, keywords = [] }: SettingEntry,
  needle: string,
  locale: UiLocale,
): boolean {
  const texts: readonly Both[] = [title, description, ...keywords];
  return texts.some((text) => text[locale].toLowerCase().includes(needle));
}
