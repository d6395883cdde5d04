/*
 * Shows two facts about the device and the installed app: which performance profile applies, and
 * which build is running. Both rows watch shared state and follow its changes, and neither writes
 * a setting. The build row also acts as a button that copies a short diagnostic text to the
 * clipboard.
 */
import { clientIdentityProvider } from '../../../core/account/api';
import { Note } from '../../../core/design/components/note';
import { batteryPlusIcon, wandStarsIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { copyText } from '../../../core/platform/clipboard';
import { deviceClass } from '../../../core/platform/device-class';
import { useWatch } from '../../../core/state/react';
import { appEnvProvider, flavors } from '../../../core/system/environment';
import { both, useText } from '../../../core/text/language';
import { EntryRow } from '../rows/entry-row';
import type { RowProps } from '../setting-entry';

import styles from './device-facts.module.css';

export function DeviceProfileRow({ entry }: RowProps) {
  const t = useText();
  // Only the class `low` gets the lighter profile; any other value reads as Full. The same flag
  // picks the icon, the word and the note, so the three always agree.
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
              'Lighter profile on this device. Half the particles, no paper texture, one fully animated mascot.',
              'Perangkat ini memakai profil ringan. Partikel separuh, tanpa tekstur kertas, satu maskot bergerak penuh.',
            )}
          </Note>
        )
      }
    />
  );
}

export function DeviceAboutRow({ entry }: RowProps) {
  const t = useText();
  const overlays = useOverlays();
  const { version, buildNumber } = useWatch(clientIdentityProvider);
  const { flavor, apiBaseUrl } = useWatch(appEnvProvider);
  const copyDiagnostics = async () => {
    const name = flavors[flavor].displayName;
    // Two lines: name, version, build number and flavor, then the API base address. The first
    // might read "Name 2.1.0 (57) flavor".
    const text = `${name} ${version} (${buildNumber}) ${flavor}\n${apiBaseUrl}`;
    const isCopied = await copyText(text);
    // If copying fails, the notice shows the text itself so that it can still be read or written
    // down. It isn't translated, hence the same string for both languages.
    overlays.notice(isCopied ? both('Copied', 'Tersalin') : both(text, text));
  };
  // A build number of 0 or below means the build is unknown. The row then says Not available and
  // has no tap handler, so no meaningless diagnostics are copied.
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
