import { notificationSettingKey, type NotificationKind } from '../../../core/models/social';
import type { SettingsBootstrap } from '../../../core/preferences/settings-bootstrap';
import { booleanOrNull } from '../../../core/records/json/values';

/** Whether the learner wants it: as changed here, else as loaded, else yes. */
export function notificationPrefValue(
  account: SettingsBootstrap | undefined,
  kind: NotificationKind,
): boolean {
  const key = notificationSettingKey(kind);
  if (key === null) return true;
  const loaded = new Map<string, unknown>(Object.entries(account?.notifications ?? {}));
  return booleanOrNull(account?.settings?.get(key)) ?? booleanOrNull(loaded.get(key)) ?? true;
}
