import { useEffect, useReducer } from 'react';

import { Button } from '../../../core/design/components/button';
import { Note } from '../../../core/design/components/note';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { onResume } from '../../../core/platform/lifecycle';
import { pushService } from '../../../core/platform/push';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { openSystemSettings, settingsNotOpened } from '../../../core/text/system-settings';
import type { RowProps } from '../setting-entry';
import { NotificationKindToggle } from './notification-kind-toggle';

/** The device shows this one itself, if it can and may. */
export function StudyReminderToggle({ entry }: RowProps) {
  const t = useText();
  const overlays = useOverlays();
  const push = useWatch(pushService);
  const [permission, look] = useReducer(() => push.permission, push.permission);
  useEffect(() => onResume(look), []); // it may have been changed in the system's settings

  const isAsked = permission !== 'default';
  const ask = () => void push.askPermission().then(look);
  const openSettings = () => {
    if (!push.openSettings()) overlays.notice(settingsNotOpened);
  };
  const note = push.keepsReminders ? (
    <Note
      tone="warn"
      action={
        <Button look="plain" onTap={isAsked ? openSettings : ask}>
          {isAsked ? t(openSystemSettings) : t('Allow notifications', 'Izinkan notifikasi')}
        </Button>
      }
    >
      {t(
        "No reminder will come: this phone doesn't show notifications from Velunkora.",
        'Pengingat tidak akan muncul: ponsel ini tidak menampilkan notifikasi dari Velunkora.',
      )}
    </Note>
  ) : (
    <Note tone="muted">
      {t(
        "Reminders come in the Android app. A browser can't send them.",
        'Pengingat muncul di aplikasi Android. Browser tidak bisa mengirimnya.',
      )}
    </Note>
  );
  return (
    <NotificationKindToggle
      entry={entry}
      kind="studyReminder"
      onTurnedOn={push.keepsReminders && !isAsked ? ask : undefined}
      note={permission !== 'granted' && note}
    />
  );
}
