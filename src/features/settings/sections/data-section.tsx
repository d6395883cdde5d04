/*
 * Renders the rows for actions on a person's own data, and the separate block for those that can't
 * be undone. Every row takes its action from the entry, shows progress while that action runs, and
 * is disabled with an explanation while settings can't be saved.
 */
import { Button } from '../../../core/design/components/button';
import { SettingRows } from '../../../core/design/components/setting-row';
import { warningIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useText } from '../../../core/text/language';
import { useOwnDataAction } from '../own-data/use-own-data-action';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from '../rows/entry-row';
import { OfflineSaveNote, useSettingsSaveUnreachable } from '../rows/save-state';

import styles from './data-section.module.css';

/**
 * Everything but the export counts as dangerous, so a newly added entry is treated with caution
 * until it is exempted here.
 */
export const isDangerous = ({ id }: SettingEntry): boolean => id !== 'set-data-export';

/** What cannot be taken back stands apart. */
export function DangerZone({ entries }: { entries: readonly SettingEntry[] }) {
  // The entries are shown as given, without filtering. The caller has to pick the ones that belong
  // under this heading.
  const t = useText();
  return (
    <>
      <h3 className={styles.danger}>
        <Icon of={warningIcon} size={16} />
        {t('Cannot be undone', 'Tidak bisa dibatalkan')}
      </h3>
      <SettingRows>
        {entries.map((entry) => (
          <DataActionRow key={entry.id} entry={entry} />
        ))}
      </SettingRows>
    </>
  );
}

export function DataActionRow({ entry }: { entry: SettingEntry }) {
  const t = useText();
  const isLocked = useSettingsSaveUnreachable();
  // Busy state is looked up by entry id, so a running action marks its own row and leaves the
  // others alone.
  const isBusy = useIsBusy(entry.id);
  // A dangerous button repeats the entry's title, which names the consequence right where it is
  // pressed. The export button just says Download.
  const act = useOwnDataAction(entry);
  return (
    <EntryRow
      entry={entry}
      note={isLocked && <OfflineSaveNote />}
      control={
        <span className={styles.action} data-dangerous={isDangerous(entry)}>
          <Button look="plain" busy={isBusy} disabled={isLocked} onTap={() => void act()}>
            {isDangerous(entry) ? t(entry.title) : t('Download', 'Unduh')}
          </Button>
        </span>
      }
    />
  );
}
