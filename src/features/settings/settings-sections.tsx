import { memo, useLayoutEffect, useRef, type ReactNode } from 'react';

import { Note } from '../../core/design/components/note';
import { useText } from '../../core/text/language';
import { accountActions } from './registry/account-entries';
import { SettingsSection } from './registry/section-copy';
import type { SettingEntry } from './registry/setting-entry';
import { entriesOf } from './registry/settings-registry';
import { SettingsSectionBlock } from './rows/section-block';
import { accountRowFor } from './sections/account-section';
import { appearanceRowFor } from './sections/appearance-section';
import { audioNote, audioRowFor } from './sections/audio-section';
import { DangerZone, DataActionRow, isDangerous } from './sections/data-section';
import { deviceRowFor } from './sections/device-section';
import { notificationsRowFor } from './sections/notifications-section';
import { privacyRowFor } from './sections/privacy-section';
import { studyRowFor } from './sections/study-section';

import styles from './settings-sections.module.css';

type RowFor = (entry: SettingEntry) => ReactNode;

const rowFor: Readonly<Record<SettingsSection, RowFor>> = {
  account: accountRowFor,
  appearance: appearanceRowFor,
  audio: audioRowFor,
  study: studyRowFor,
  device: deviceRowFor,
  notifications: notificationsRowFor,
  privacy: privacyRowFor,
  data: (entry) => <DataActionRow entry={entry} />,
};

/** All of them, opened at a section or at one setting. */
export const SettingsSections = memo(function SettingsSections({ at }: { at: string | null }) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (at === null) return;
    const section = box.current?.querySelector(`[data-section="${at}"]`);
    const setting = box.current?.querySelector(`[data-setting="${at}"]`);
    (section ?? setting)?.scrollIntoView({ block: 'start', behavior: 'instant' });
    setting?.querySelector<HTMLElement>('button, input')?.focus({ preventScroll: true });
  }, [at]);
  return (
    <div ref={box} className={styles.sections}>
      {SettingsSection.members.map((section) => (
        <Section key={section} section={section} />
      ))}
    </div>
  );
});

function Section({ section }: { section: SettingsSection }) {
  const t = useText();
  const extras = section === 'account' ? accountActions : [];
  const entries = [...entriesOf(section), ...extras];
  const isApart = (entry: SettingEntry) => section === 'data' && isDangerous(entry);
  return (
    <SettingsSectionBlock
      section={section}
      after={
        <>
          {section === 'audio' && (
            <div className={styles.after}>
              <Note tone="muted">{t(audioNote)}</Note>
            </div>
          )}
          {section === 'data' && <DangerZone entries={entries.filter(isApart)} />}
        </>
      }
    >
      {entries
        .filter((entry) => !isApart(entry))
        .map((entry) => (
          <Row key={entry.id} entry={entry} draw={rowFor[section]} />
        ))}
    </SettingsSectionBlock>
  );
}

const Row = ({ entry, draw }: { entry: SettingEntry; draw: RowFor }) => draw(entry);
