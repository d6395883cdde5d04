import { SettingRows } from '../../../core/design/components/setting-row';
import { Icon } from '../../../core/design/icons/icon';
import { useText, useUiLocale } from '../../../core/text/language';
import { EntryRow } from '../rows/entry-row';
import { settingsSections } from '../sections/all-sections';
import { searchSettings, type FoundSetting } from './search-settings';

import styles from './search-results.module.css';

/** What was found. Each leads to its place on the page, where it can be changed. */
export function SettingsSearchResults({
  query,
  onFind,
}: {
  query: string;
  onFind: (id: string) => void;
}) {
  const t = useText();
  const found = searchSettings(query, useUiLocale());
  if (found.length === 0) {
    return (
      <output className={styles.nothing}>
        {t(
          'No settings match. Try another word.',
          'Tidak ada pengaturan yang cocok. Coba kata lain.',
        )}
      </output>
    );
  }
  return (
    <SettingRows>
      {found.map((one) => (
        <SettingsSearchHit key={one.entry.id} found={one} onTap={() => onFind(one.entry.id)} />
      ))}
    </SettingRows>
  );
}

function SettingsSearchHit({
  found: { section, entry },
  onTap,
}: {
  found: FoundSetting;
  onTap: () => void;
}) {
  const t = useText();
  const { icon, title } = settingsSections[section];
  return (
    <EntryRow
      entry={entry}
      onTap={onTap}
      control={
        <span className={styles.section}>
          <Icon of={icon} size={16} />
          {t(title)}
        </span>
      }
    />
  );
}
