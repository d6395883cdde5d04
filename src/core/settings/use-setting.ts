import type { Preference } from '../preferences/preference';
import { usePreference } from '../preferences/preferences';
import { useScope } from '../state/react';
import { settingsSyncControllerProvider } from './settings-sync';

/** What the learner has chosen, and the way to choose otherwise, here and for the account. */
export function useSetting<T>(preference: Preference<T>): readonly [T, (value: T) => void] {
  const scope = useScope();
  const value = usePreference(preference);
  const write = (next: T) =>
    scope.control(settingsSyncControllerProvider).writeSyncedPreference(next, preference);
  return [value, write];
}
