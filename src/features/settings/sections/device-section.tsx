import type { ReactNode } from 'react';

import { clientIdentityProvider } from '../../../core/account/api';
import { Note } from '../../../core/design/components/note';
import {
  batteryPlusIcon,
  cloudOffIcon,
  signalCellularAltIcon,
  wandStarsIcon,
  wifiIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useOverlays } from '../../../core/design/overlay/overlays';
import type { PrefetchPolicy, ReadingTextSize } from '../../../core/models/settings';
import { copyText } from '../../../core/platform/clipboard';
import { deviceClass } from '../../../core/platform/device-class';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { useWatch } from '../../../core/state/react';
import { appEnvProvider, flavors } from '../../../core/system/environment';
import { both, useText } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from '../rows/entry-row';
import type { ChoiceOption } from '../rows/option-sheet';
import { EnumChoiceRow, PreferenceSwitchRow } from '../rows/preference-rows';

import styles from './device-section.module.css';

type Row = { readonly entry: SettingEntry };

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
    default:
      return null;
  }
}

const textSizes: readonly ChoiceOption<ReadingTextSize>[] = [
  { value: 'small', label: both('Small', 'Kecil') },
  { value: 'medium', label: both('Medium', 'Sedang') },
  { value: 'large', label: both('Large', 'Besar') },
  { value: 'huge', label: both('Very large', 'Besar sekali') },
];

function PrefetchPolicyRow({ entry }: Row) {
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

const noteWhileSaving = both(
  'Turns off Download ahead and Play audio automatically. Your choices for both return when you switch it off.',
  'Mematikan Unduh lebih dulu dan Putar audio otomatis. Pilihanmu untuk keduanya kembali begitu Hemat kuota dimatikan.',
);
const prefetchNote = both(
  'Your progress syncs on any connection. This only decides when the app spends data on content you have not opened yet.',
  'Progresmu tetap tersinkron di koneksi apa pun. Ini cuma soal kapan aplikasi memakai kuota untuk konten yang belum kamu buka.',
);

function DeviceProfileRow({ entry }: Row) {
  const t = useText();
  const isLight = useWatch(deviceClass) === 'low';
  return (
    <EntryRow
      entry={entry}
      control={
        <span className={styles.fact}>
          <Icon of={isLight ? batteryPlusIcon : wandStarsIcon} size={16} />
          {isLight ? t('Lighter', 'Ringan') : t('Full', 'Penuh')}
        </span>
      }
      note={
        isLight && (
          <Note>
            {t(
              'Lighter profile on this phone. Half the particles, no paper texture, one fully animated mascot.',
              'Ponsel ini memakai profil ringan. Partikel separuh, tanpa tekstur kertas, satu maskot bergerak penuh.',
            )}
          </Note>
        )
      }
    />
  );
}

function DeviceAboutRow({ entry }: Row) {
  const t = useText();
  const overlays = useOverlays();
  const { version, buildNumber } = useWatch(clientIdentityProvider);
  const { flavor, apiBaseUrl } = useWatch(appEnvProvider);
  const copyDiagnostics = async () => {
    const name = flavors[flavor].displayName;
    const text = `${name} ${version} (${buildNumber}) ${flavor}\n${apiBaseUrl}`;
    const isCopied = await copyText(text);
    overlays.notice(isCopied ? both('Copied', 'Tersalin') : both(text, text));
  };
  const isKnown = buildNumber > 0;
  return (
    <EntryRow
      entry={entry}
      control={
        <span className={styles.fact}>
          {isKnown ? `Build ${version} (${buildNumber})` : t('Not available', 'Tidak tersedia')}
        </span>
      }
      onTap={isKnown ? () => void copyDiagnostics() : undefined}
    />
  );
}
