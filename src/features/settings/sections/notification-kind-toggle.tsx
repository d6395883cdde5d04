/*
 * Draws one notification kind as a labelled switch with an optional description and a note that
 * slides open. The value comes from the account information, and a tap stages the change with the
 * settings sync controller, so this component keeps no state of its own.
 */
import type { ReactNode } from 'react';

import { SlideReveal } from '../../../core/design/components/slide-reveal';
import { Switch } from '../../../core/design/components/switch';
import type { NotificationKind } from '../../../core/models/notification-kind';
import { notificationPrefValue } from '../../../core/settings/notification-prefs';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { notificationKindLabel } from '../../../core/text/notification-labels';
import { MissingValue, useAccountInfo } from '../rows/account-info';
import type { RowProps } from '../setting-entry';
import { notificationDescriptions } from './notification-copy';

import styles from './notification-rows.module.css';

interface NotificationKindToggleProps extends RowProps {
  readonly kind: NotificationKind;
  /**
   * Called on switching on only, after the change has been staged.
   */
  readonly onTurnedOn?: (() => void) | undefined;
  /** Stands below the switch while it is on. */
  readonly note?: ReactNode;
}

export function NotificationKindToggle(props: NotificationKindToggleProps) {
  const { entry, kind, onTurnedOn, note } = props;
  const t = useText();
  const scope = useScope();
  const label = notificationKindLabel(kind);
  // The descriptions cover only some kinds by type, so this can be undefined and the second line
  // is then left out.
  const description = notificationDescriptions[kind];
  const value = useAccountInfo((told) => notificationPrefValue(told, kind));
  const stageNotificationKind = (next: boolean) => {
    // The key joins entry and kind, so kinds sharing an entry stay apart. Turning on `social` in
    // `set-notify-kinds` stages under `set-notify-kinds:social` with `{ social: true }`, followed
    // by the value held before the tap.
    scope
      .control(settingsSyncControllerProvider)
      .stageAccountSetting(`${entry.id}:${kind}`, { [kind]: next }, { [kind]: value });
    if (next) onTurnedOn?.();
  };
  // A null value shows the missing marker in place of a switch. The note needs a value of true, so
  // it is hidden for both null and off.
  return (
    <>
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
      <SlideReveal>{value && note && <div className={styles.note}>{note}</div>}</SlideReveal>
    </>
  );
}
