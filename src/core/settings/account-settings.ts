import { provider } from '../account/provider';
import { reading, type Reader } from '../data/reading';
import { mapOrEmpty, type JsonObject } from '../records/json/values';
import { readSettingsBootstrap, type SettingsBootstrap } from './settings-bootstrap';

export const settingsBootstrapPath = '/api/settings/bootstrap';

/** The account's side of the settings. */
export const settingsBootstrapControllerProvider = provider(
  'settingsBootstrapControllerProvider',
  reading(() => ({ path: settingsBootstrapPath, read: readSettingsBootstrap })),
);

/** Shows changes of the account's settings without asking for them again. */
export function mergeAccountSettings(
  bootstrap: Reader<SettingsBootstrap, void>,
  changes: JsonObject,
): void {
  if (Object.keys(changes).length === 0) return;
  bootstrap.update((known) => {
    if (!known.settings) return known;
    return known.copy({ settings: new Map([...known.settings, ...Object.entries(changes)]) });
  });
}

/** What the server would tell after these changes. */
export function withSettings(data: unknown, changes: JsonObject): JsonObject {
  const told = mapOrEmpty(data);
  return { ...told, settings: { ...mapOrEmpty(told.settings), ...changes } };
}
