import { Note } from '../../core/design/components/note';
import { SettingRows } from '../../core/design/components/setting-row';
import { GuidedOnly } from '../../core/design/density';
import { warningIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import { settingsSections, type SettingsSection } from './sections/all-sections';
import type { SettingEntry } from './setting-entry';

import styles from './section-block.module.css';

/** The rows of one subject, under its name. */
export function SettingsSectionBlock({ section }: { section: SettingsSection }) {
  const t = useText();
  const { icon, title, note, japaneseLabel, entries, afterword } = settingsSections[section];
  return (
    <section aria-label={t(title)} data-section={section} className={styles.section}>
      <div className={styles.head}>
        <header className={styles.title}>
          <Icon of={icon} size={18} />
          <h2>{t(title)}</h2>
          <span className={styles.japanese} lang="ja" aria-hidden>
            {japaneseLabel}
          </span>
        </header>
        <GuidedOnly>
          <p className={styles.note}>{t(note)}</p>
        </GuidedOnly>
      </div>
      <div>
        <EntryRows of={entries.filter(({ isFinal }) => !isFinal)} />
        {afterword && (
          <div className={styles.afterword}>
            <Note tone="muted">{t(afterword)}</Note>
          </div>
        )}
        <FinalRows of={entries.filter(({ isFinal }) => isFinal)} />
      </div>
    </section>
  );
}

const EntryRows = ({ of }: { of: readonly SettingEntry[] }) => (
  <SettingRows>
    {of.map((entry) => (
      <entry.Row key={entry.id} entry={entry} />
    ))}
  </SettingRows>
);

/** What cannot be taken back stands apart. */
function FinalRows({ of }: { of: readonly SettingEntry[] }) {
  const t = useText();
  if (of.length === 0) return null;
  return (
    <>
      <h3 className={styles.final}>
        <Icon of={warningIcon} size={16} />
        {t('Cannot be undone', 'Tidak bisa dibatalkan')}
      </h3>
      <EntryRows of={of} />
    </>
  );
}
