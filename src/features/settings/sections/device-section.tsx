/*
 * Turns a device setting entry into its row, chosen by entry id. Text size and the switches use
 * the generic rows, and the profile and about entries are handed to components that only display
 * facts. The download policy has a small wrapper, because the note in its sheet depends on a
 * second preference, the data saver.
 */
import type { ReactNode } from 'react';

import {
  cloudOffIcon,
  signalCellularAltIcon,
  wifiIcon,
} from '../../../core/design/icons/catalogue';
import type { PrefetchPolicy, ReadingTextSize } from '../../../core/models/settings';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { both } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import type { ChoiceOption } from '../rows/option-sheet';
import { EnumChoiceRow, PreferenceSwitchRow } from '../rows/preference-rows';
import { DeviceAboutRow, DeviceProfileRow } from './device-facts';

type Row = { readonly entry: SettingEntry };

/**
 * The option lists used here are constants further down the module. That works because this
 * function runs after the module has loaded; calling it during loading would throw.
 */
export function deviceRowFor(entry: SettingEntry): ReactNode {
  const { readingTextSize, dataSaver, hapticsEnabled, keepScreenOnInSession } = preferences;
  switch (entry.id) {
    case 'set-device-text-size':
      return <EnumChoiceRow entry={entry} preference={readingTextSize} options={textSizes} />;
    case 'set-device-prefetch':
      return <PrefetchPolicyRow entry={entry} />;
    case 'set-device-data-saver':
      return <PreferenceSwitchRow entry={entry} preference={dataSaver} />;
    case 'set-device-haptics':
      return <PreferenceSwitchRow entry={entry} preference={hapticsEnabled} />;
    case 'set-device-screen-on':
      return <PreferenceSwitchRow entry={entry} preference={keepScreenOnInSession} />;
    case 'set-device-profile':
      return <DeviceProfileRow entry={entry} />;
    case 'set-device-about':
      return <DeviceAboutRow entry={entry} />;
    // Unknown ids give null, so an entry without a case here leaves no row and raises no error.
    default:
      return null;
  }
}

/**
 * Ordered from smallest to largest. The options have no descriptions, as the labels speak for
 * themselves.
 */
const textSizes: readonly ChoiceOption<ReadingTextSize>[] = [
  { value: 'small', label: both('Small', 'Kecil') },
  { value: 'medium', label: both('Medium', 'Sedang') },
  { value: 'large', label: both('Large', 'Besar') },
  { value: 'huge', label: both('Very large', 'Besar sekali') },
];

function PrefetchPolicyRow({ entry }: Row) {
  // The data saver changes only the note in this row. The chosen policy and its options are left
  // as they are, which fits the note's promise that the earlier choice returns once saving is
  // switched off.
  const savesData = usePreference(preferences.dataSaver);
  return (
    <EnumChoiceRow
      entry={entry}
      preference={preferences.syncOverCellular}
      options={prefetchPolicies}
      sheetNote={savesData ? noteWhileSaving : prefetchNote}
    />
  );
}

/**
 * The preference behind these options is named `syncOverCellular`, yet it is no yes/no value: it
 * holds one of these three policies. The description of `wifiOnly` calls it the default, so that
 * sentence has to change if the default in the preference definitions ever does.
 */
const prefetchPolicies: readonly ChoiceOption<PrefetchPolicy>[] = [
  {
    value: 'wifiOnly',
    icon: wifiIcon,
    label: both('On wifi only', 'Hanya di wifi'),
    description: both(
      'The default. Nothing extra is fetched on mobile data.',
      'Bawaan. Di data seluler tidak ada yang diambil duluan.',
    ),
  },
  {
    value: 'wifiAndCellular',
    icon: signalCellularAltIcon,
    label: both('On any connection', 'Di koneksi apa pun'),
    description: both(
      "Best if your data isn't metered.",
      'Cocok kalau kuota internetmu tidak terbatas.',
    ),
  },
  {
    value: 'never',
    icon: cloudOffIcon,
    label: both('Never', 'Tidak pernah'),
    description: both('Content loads when you open it.', 'Konten dimuat saat kamu membukanya.'),
  },
];

/**
 * Shown while the data saver is on. It names two settings by their titles, Download ahead and Play
 * audio automatically, so renaming either one means updating this text in both languages.
 */
const noteWhileSaving = both(
  'Turns off Download ahead and Play audio automatically. Your choices for both return when you switch it off.',
  'Mematikan Unduh lebih dulu dan Putar audio otomatis. Pilihanmu untuk keduanya kembali begitu Hemat kuota dimatikan.',
);
/**
 * The usual note, for when the data saver is off. It separates syncing progress, which happens on
 * any connection, from fetching unopened content, which is what the policy controls. Without it,
 * `never` could be mistaken for switching off sync.
 */
const prefetchNote = both(
  'Your progress syncs on any connection. This only decides when the app spends data on content you have not opened yet.',
  'Progresmu tetap tersinkron di koneksi apa pun. Ini cuma soal kapan aplikasi memakai kuota untuk konten yang belum kamu buka.',
);
