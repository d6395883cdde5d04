/*
 * Lists the notification kinds a learner can switch, followed by those that are always on, and
 * separately shows the delivery channels. The account information decides whether the list or a
 * failure note appears. Each toggle then reads and stages its own value, so the list only chooses
 * which component to use.
 */
import { Note } from '../../../core/design/components/note';
import { lockIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import {
  alwaysOnNotificationKinds,
  toggleableNotificationKinds,
} from '../../../core/settings/notification-prefs';
import { useText } from '../../../core/text/language';
import { notificationKindLabel } from '../../../core/text/notification-labels';
import { useAccountInfo, useIsAccountLoading } from '../rows/account-info';
import { EntryRow } from '../rows/entry-row';
import type { RowProps } from '../setting-entry';
import { NotificationKindToggle } from './notification-kind-toggle';
import { StudyReminderToggle } from './study-reminder-toggle';

import styles from './notification-rows.module.css';

export function NotificationKindsRow({ entry }: RowProps) {
  const t = useText();
  const isLoading = useIsAccountLoading();
  // Only whether the notifications are null matters here; their contents are left to the toggles.
  const isKnown = useAccountInfo(({ notifications }) => notifications) !== null;
  // Not known counts as a failure only once loading has ended. During loading the full list is
  // drawn, and a toggle without a value shows its own missing marker.
  if (!isKnown && !isLoading) {
    const note = t(
      'Could not load your notification settings. Reload to try again.',
      'Pengaturan notifikasimu gagal dimuat. Muat ulang untuk mencoba lagi.',
    );
    return <EntryRow entry={entry} note={<Note tone="warn">{note}</Note>} />;
  }
  // `studyReminder` gets a dedicated component, and other kinds share the general one. All receive
  // the same entry, which is why a staged change needs the kind in its key.
  return (
    <EntryRow
      entry={entry}
      layout="stacked"
      control={
        <>
          {toggleableNotificationKinds.map((kind) =>
            kind === 'studyReminder' ? (
              <StudyReminderToggle key={kind} entry={entry} />
            ) : (
              <NotificationKindToggle key={kind} entry={entry} kind={kind} />
            ),
          )}
          <NotificationSettingsFooter />
        </>
      }
    />
  );
}

/**
 * These kinds are listed by label only, with no switch, under a lock icon.
 */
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

/**
 * The channels are plain text with no tap action, and the note says they are not available yet.
 */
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
