import { notificationSettingKey, type NotificationKind } from '../models/social';
import { booleanOrNull } from '../records/json/values';
import type { SettingsBootstrap } from './settings-bootstrap';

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
