/*
 * Compares each synced preference on this device with the account's value and keeps those that
 * diverge. The result is recomputed from two watched sources, the account settings and the device
 * preferences, and is keyed by preference name.
 */
import { provider } from '../../../core/account/provider';
import { syncedPreferences } from '../../../core/preferences/definitions';
import { decodePreferenceRaw } from '../../../core/preferences/preference';
import { preferencesProvider } from '../../../core/preferences/preferences';
import { decidePreference } from '../../../core/preferences/reconcile';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';

/** How a device setting relates to the value stored on the account. */
export type SettingsDivergence = 'none' | 'accountDiffers' | 'unreadableAccountValue';

/** The preferences that are not the same on this device and on the account. */
export const settingsDivergenceProvider = provider(
  'settingsDivergenceProvider',
  (ref): ReadonlyMap<string, SettingsDivergence> => {
    const settings = ref.watch(
      settingsBootstrapControllerProvider,
      ({ known }) => known?.value.settings ?? null,
    );
    const texts = ref.watch(preferencesProvider);
    // Until the account settings are known there is nothing to compare, so no row gets a note.
    if (!settings) return new Map();
    const found = syncedPreferences.map((definition): [string, SettingsDivergence] => {
      const { name, accountKey } = definition;
      // The account files a value under accountKey, the device under name; the result uses name.
      const onAccount = settings.get(accountKey) ?? null;
      const { action, push } = decidePreference(texts.get(name) ?? null, onAccount, definition);
      if (action !== 'keepDevice') return [name, 'none'];
      if (push) return [name, 'accountDiffers'];
      // A null from the account means no stored value, which is not the same as one that fails to
      // decode.
      const isUnreadable =
        onAccount !== null && decodePreferenceRaw(definition, onAccount) === null;
      return [name, isUnreadable ? 'unreadableAccountValue' : 'none'];
    });
    return new Map(found.filter(([, divergence]) => divergence !== 'none'));
  },
);
