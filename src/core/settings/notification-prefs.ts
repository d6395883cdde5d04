import { NotificationKind } from '../models/notification-kind';
import { booleanOrNull } from '../records/json/values';
import type { SettingsBootstrap } from './settings-bootstrap';

const withoutSetting: readonly NotificationKind[] = ['system', 'unknown'];
const withoutSwitch: readonly NotificationKind[] = [...withoutSetting, 'matchResult', 'tournament'];

/** The account setting that holds a kind's switch; it has the kind's own name. */
export const notificationSettingKey = (kind: NotificationKind): string | null =>
  withoutSetting.includes(kind) ? null : kind;

/** The kinds that the notification settings offer as switches. */
export const toggleableNotificationKinds = NotificationKind.members.filter(
  (kind) => !withoutSwitch.includes(kind),
);

/** The kinds that always arrive. */
export const alwaysOnNotificationKinds = NotificationKind.members.filter(
  (kind) => kind !== 'unknown' && withoutSetting.includes(kind),
);

/** Whether the learner wants it: as changed here, else as loaded, else yes. */
export function notificationPrefValue(account: SettingsBootstrap, kind: NotificationKind): boolean {
  const key = notificationSettingKey(kind);
  if (key === null) return true;
  const loaded = new Map<string, unknown>(Object.entries(account.notifications ?? {}));
  return booleanOrNull(account.settings?.get(key)) ?? booleanOrNull(loaded.get(key)) ?? true;
}
