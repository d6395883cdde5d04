/*
 * Frames the rows of one settings section with a heading, an icon and a Japanese label. The
 * section key selects all the heading copy, while the rows come in as children and are not checked
 * against it.
 */
import type { ReactNode } from 'react';

import { SettingRows } from '../../../core/design/components/setting-row';
import { GuidedOnly } from '../../../core/design/density';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import { settingsSections, type SettingsSection } from '../registry/section-copy';

import styles from './section-block.module.css';

/** The rows of one subject, under its name. */
export function SettingsSectionBlock({
  section,
  after,
  children,
}: {
  section: SettingsSection;
  /** Below the card. */
  after?: ReactNode;
  children: ReactNode;
}) {
  const t = useText();
  // The title serves as both heading and accessible name. The note is shown through GuidedOnly, so
  // its display depends on the copy density. The Japanese label is decoration and hidden from
  // screen readers.
  const { icon, title, note, japaneseLabel } = settingsSections[section];
  return (
    <section aria-label={t(title)} data-section={section} className={styles.section}>
      <header className={styles.header}>
        <Icon of={icon} size={18} />
        <div className={styles.texts}>
          <h2>{t(title)}</h2>
          <GuidedOnly>
            <p>{t(note)}</p>
          </GuidedOnly>
        </div>
        <span className={styles.japanese} lang="ja" aria-hidden>
          {japaneseLabel}
        </span>
      </header>
      <SettingRows>{children}</SettingRows>
      {after}
    </section>
  );
}
