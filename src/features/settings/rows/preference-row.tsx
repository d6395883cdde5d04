import type { ComponentType } from 'react';

import { Note } from '../../../core/design/components/note';
import { Switch } from '../../../core/design/components/switch';
import type { Preference } from '../../../core/preferences/preference';
import { useSetting } from '../../../core/settings/use-setting';
import { useText, type Both } from '../../../core/text/language';
import type { SettingEntry } from '../setting-entry';
import { EntryRow } from './entry-row';
import { useRowSaveState } from './save-state';

export interface PreferenceRow<T> {
  readonly entry: SettingEntry;
  readonly preference: Preference<T>;
  /** Why it cannot be changed now. A switch then shows off, whatever was chosen. */
  readonly unavailable?: Both | null | undefined;
}

/** What an entry needs to change a preference in this row. */
export const preferenceRow = <T,>(
  preference: Preference<T>,
  Row: ComponentType<PreferenceRow<T>>,
): Pick<SettingEntry, 'preference' | 'Row'> => ({
  preference,
  Row: ({ entry }) => <Row entry={entry} preference={preference} />,
});

export const switchRow = (preference: Preference<boolean>) =>
  preferenceRow(preference, PreferenceSwitchRow);

export function PreferenceSwitchRow(row: PreferenceRow<boolean>) {
  const t = useText();
  const { value, write, ...state } = useChoice(row);
  const { entry, unavailable } = row;
  return (
    <EntryRow
      entry={entry}
      {...state}
      control={<Switch label={t(entry.title)} value={value && !unavailable} onChange={write} />}
    />
  );
}

/** Gives the choice in force, and the way to make another one, where there is one. */
export function useChoice<T>({ entry, preference, unavailable = null }: PreferenceRow<T>) {
  const t = useText();
  const [value, write] = useSetting(preference);
  const { badge, note } = useRowSaveState(entry);
  return {
    value,
    badge,
    note: unavailable ? <Note>{t(unavailable)}</Note> : note,
    write: unavailable ? undefined : write,
  };
}
