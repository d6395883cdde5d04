/*
 * Draws the region and the interface language. The region row displays account information and has
 * no tap action, while the language row opens an option sheet and hands the choice to the settings
 * sync controller. It reads the language back from the locale controller, so the text shown
 * follows the resolved locale.
 */
import { localeControllerProvider } from '../../../core/account/locale';
import { useServerNow } from '../../../core/account/server-now';
import { Note } from '../../../core/design/components/note';
import { SettingValueText } from '../../../core/design/components/setting-row';
import type { UiLocale } from '../../../core/models/account';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope, useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { MissingValue, useAccountInfo } from '../rows/account-info';
import { EntryRow } from '../rows/entry-row';
import { useOptionSheet } from '../rows/option-sheet';
import { useRowSaveState } from '../rows/save-state';
import type { RowProps } from '../setting-entry';
import { regionLabels, regionNote } from './account-facts';

export function RegionRow({ entry }: RowProps) {
  const t = useText();
  const now = useServerNow();
  const info = useAccountInfo(({ region }) => region);
  // Missing account information is handled here, before `region` is read. The return stands after
  // all the hooks so that they run in the same order on each render.
  if (!info) return <EntryRow entry={entry} control={<MissingValue />} />;
  const { region } = info;
  // The note depends on the server's time as well as the account, so it is worked out on each
  // render.
  const note = regionNote(info, now);
  return (
    <EntryRow
      entry={entry}
      control={
        <SettingValueText
          text={region ? t(regionLabels[region]) : t('Region not set', 'Wilayah belum diatur')}
          placeholder={!region}
        />
      }
      note={note && <Note>{t(note)}</Note>}
    />
  );
}

/**
 * `as const` keeps the literal values, and `satisfies` checks them against `UiLocale` without
 * widening them.
 */
const languages = [
  { value: 'en', label: both('English', 'English') },
  { value: 'id', label: both('Bahasa Indonesia', 'Bahasa Indonesia') },
] as const satisfies readonly { readonly value: UiLocale; readonly label: object }[];

export function LanguageRow({ entry }: RowProps) {
  const scope = useScope();
  const choose = useOptionSheet();
  const state = useRowSaveState(entry);
  const locale = useWatch(localeControllerProvider, (resolved) => resolved.locale);
  const pickUiLocale = async () => {
    const chosen = await choose<UiLocale>({
      title: entry.title,
      options: languages,
      selected: locale,
    });
    // Closing without a choice changes nothing. A chosen language is passed on even when it equals
    // the current one.
    if (chosen) scope.control(settingsSyncControllerProvider).changeUiLocale(chosen);
  };
  return (
    <EntryRow
      entry={entry}
      control={<SettingValueText text={locale === 'id' ? 'Bahasa Indonesia' : 'English'} />}
      {...state}
      onTap={() => void pickUiLocale()}
    />
  );
}
