import type { Prefs } from '../platform/prefs';
import type { JsonObject } from '../records/json/values';
import { syncedPreferences } from './definitions';
import { decodePreferenceRaw, encodePrefValue } from './preference';

const key = 'velunkora_agreed_choices';

/** The texts of what this device and the account had in common last, by the names of the preferences. */
export const readAgreedChoices = (prefs: Prefs): ReadonlyMap<string, unknown> =>
  new Map(Object.entries(prefs.readJson(key) ?? {}));

/** `told`: what the account has said or taken, by its own names. */
export function keepAgreedChoices(prefs: Prefs, told: JsonObject): void {
  const before = readAgreedChoices(prefs);
  const agreed = syncedPreferences.flatMap((of) => {
    const value = decodePreferenceRaw(of, told[of.accountKey]);
    // Another window may have brought an older one back: it would pass for a new choice else.
    const isAgreed = prefs.read(of.storageKey) === before.get(of.name);
    return value === null || isAgreed ? [] : [{ ...of, text: encodePrefValue(of, value) }];
  });
  if (agreed.length === 0) return;
  const texts = Object.fromEntries(agreed.map(({ name, text }) => [name, text]));
  if (prefs.writeJson(key, { ...prefs.readJson(key), ...texts })) return;
  // The next start would take them for choices of this device. Without them it asks the account.
  for (const { storageKey, text } of agreed) {
    if (prefs.read(storageKey) === text) prefs.remove(storageKey);
  }
}

export const forgetAgreedChoices = (prefs: Prefs): void => prefs.remove(key);
