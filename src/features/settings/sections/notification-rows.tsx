import { Note } from '../../../core/design/components/note';
import { Switch } from '../../../core/design/components/switch';
import { lockIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { NotificationKind } from '../../../core/models/notification-kind';
import { pushService } from '../../../core/platform/push';
import {
  alwaysOnNotificationKinds,
  notificationPrefValue,
  toggleableNotificationKinds,
} from '../../../core/settings/notification-prefs';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { notificationKindLabel } from '../../../core/text/notification-labels';
import { MissingValue, useAccountInfo, useIsAccountLoading } from '../rows/account-info';
import { EntryRow } from '../rows/entry-row';
import type { RowProps } from '../setting-entry';
import { notificationDescriptions } from './notification-copy';

import styles from './notification-rows.module.css';

export function NotificationKindsRow({ entry }: RowProps) {
  const t = useText();
  const isLoading = useIsAccountLoading();
  const isKnown = useAccountInfo(({ notifications }) => notifications) !== null;
  if (!isKnown && !isLoading) {
    const note = t(
      'Could not load your notification settings. Reload to try again.',
      'Pengaturan notifikasimu gagal dimuat. Muat ulang untuk mencoba lagi.',
    );
    return <EntryRow entry={entry} note={<Note tone="warn">{note}</Note>} />;
  }
  return (
    <EntryRow
      entry={entry}
      layout="stacked"
      control={
        <>
          {toggleableNotificationKinds.map((kind) => (
            <NotificationKindToggle key={kind} entry={entry} kind={kind} />
          ))}
          <NotificationSettingsFooter />
        </>
      }
    />
  );
}

function NotificationKindToggle({ entry, kind }: RowProps & { kind: NotificationKind }) {
  const t = useText();
  const scope = useScope();
  const label = notificationKindLabel(kind);
  const description = notificationDescriptions[kind];
  const value = useAccountInfo((told) => notificationPrefValue(told, kind));
  const stageNotificationKind = (next: boolean) => {
    scope
      .control(settingsSyncControllerProvider)
      .stageAccountSetting(`${entry.id}:${kind}`, { [kind]: next }, { [kind]: value });
    const push = scope.read(pushService);
    // This device shows that one itself.
    if (next && kind === 'studyReminder' && push.keepsReminders && push.permission === 'default') {
      void push.askPermission();
    }
  };
  return (
    <span className={styles.kind}>
      <span className={styles.texts}>
        {t(label)}
        {description && <span>{t(description)}</span>}
      </span>
      {value === null ? (
        <MissingValue />
      ) : (
        <Switch label={t(label)} value={value} onChange={stageNotificationKind} />
      )}
    </span>
  );
}

function NotificationSettingsFooter() {
  const t = useText();
  return (
    <span className={styles.always}>
      <strong>
        <Icon of={lockIcon} size={16} />
        {t('Always on', 'Selalu aktif')}
      </strong>
      {alwaysOnNotificationKinds.map((kind) => (
        <span key={kind}>{t(notificationKindLabel(kind))}</span>
      ))}
    </span>
  );
}

export function NotificationDeliveryRow({ entry }: RowProps) {
  const t = useText();
  return (
    <EntryRow
      entry={entry}
      layout="stacked"
      control={
        <span className={styles.channels}>
          <span>Email</span>
          <span>Push</span>
        </span>
      }
      note={<Note>{t('Not available yet', 'Belum tersedia')}</Note>}
    />
  );
}
