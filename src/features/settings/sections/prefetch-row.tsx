import { Switch } from '../../../core/design/components/switch';
import type { PrefetchPolicy } from '../../../core/models/settings';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { both, useText } from '../../../core/text/language';
import { EntryRow } from '../rows/entry-row';
import { useChoice, type PreferenceRow } from '../rows/preference-row';

/** On or off: lessons are small, and come over any connection. */
export function PrefetchRow(row: PreferenceRow<PrefetchPolicy>) {
  const t = useText();
  const savesData = usePreference(preferences.dataSaver);
  const { value, write, ...state } = useChoice({ ...row, unavailable: savesData ? saving : null });
  return (
    <EntryRow
      entry={row.entry}
      {...state}
      control={
        <Switch
          label={t(row.entry.title)}
          value={value !== 'never' && !savesData}
          onChange={write && ((isOn) => write(isOn ? 'wifiOnly' : 'never'))}
        />
      }
    />
  );
}

const saving = both('Off while Data saver is on.', 'Mati selama Hemat kuota menyala.');
