/*
 * Draws a setting entry as a SettingRow, with its texts in the current language and its id as the
 * row's name.
 */
import { SettingRow, type SettingRowProps } from '../../../core/design/components/setting-row';
import { useText } from '../../../core/text/language';
import type { SettingEntry } from '../setting-entry';

/**
 * The omitted props come from the entry, so callers cannot set them a second time.
 */
interface EntryRowProps extends Omit<SettingRowProps, 'name' | 'title' | 'description'> {
  readonly entry: SettingEntry;
}

export function EntryRow({ entry, ...row }: EntryRowProps) {
  const t = useText();
  return (
    <SettingRow
      name={entry.id}
      title={t(entry.title)}
      description={t(entry.description)}
      {...row}
    />
  );
}
