import { ownerProvider, ownPrefs, prefsProvider, type Prefs } from '../platform/prefs';
import type { JsonObject } from '../records/json/values';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import { useWatch } from '../state/react';
import { forgetAgreedChoices, keepAgreedChoices, readAgreedChoices } from './agreed-choices';
import { allPreferences, syncedPreferences } from './definitions';
import {
  accountPatchFor,
  decodeOrDefault,
  encodePrefValue,
  isPrefDefault,
  type Preference,
} from './preference';
import { reconcilePreferences } from './reconcile';

/** The stored texts by the names of their preferences. What has none is at its default. */
export type PreferencesState = ReadonlyMap<string, string>;

export const preferenceValueOf = <T>(state: PreferencesState, of: Preference<T>): T =>
  decodeOrDefault(of, state.get(of.name));

class PreferencesController extends Notifier<PreferencesState> {
  build(): PreferencesState {
    this.ref.watch(ownPrefs);
    return this.readStored();
  }

  /**
   * Stores a choice and gives what the account has to be told. Who lets a learner choose calls
   * `writeSyncedPreference` of `settingsSyncControllerProvider`, which also tells it.
   */
  applySettingValue<T>(value: T, of: Preference<T>): JsonObject {
    this.store(of, value);
    return accountPatchFor(of, value);
  }

  /** Takes over what the account knows and this device does not. Gives what the account has to be told. */
  reconcileWith(account: JsonObject, before?: PreferencesState): JsonObject {
    const own = this.ref.read(ownPrefs);
    const agreed = readAgreedChoices(own);
    this.state = this.readStored(); // another window may have chosen or agreed since
    const { adoptions, patch } = reconcilePreferences(account, this.state, before, agreed);
    for (const { definition, value } of adoptions) this.store(definition, value);
    keepAgreedChoices(own, account);
    return patch;
  }

  /** The next learner on this device begins with the defaults. */
  forgetSyncedPreferences(): void {
    for (const of of syncedPreferences) this.store(of, of.defaultValue);
    forgetAgreedChoices(this.ref.read(ownPrefs));
  }

  private readStored(): PreferencesState {
    const stored = allPreferences.flatMap((of) => {
      const text = this.placeOf(of).read(of.storageKey);
      return text === null ? [] : [[of.name, text] as const];
    });
    return new Map(stored);
  }

  private store<T>(of: Preference<T>, value: T): void {
    const [next, place] = [new Map(this.state), this.placeOf(of)];
    if (isPrefDefault(of, value)) {
      place.remove(of.storageKey);
      next.delete(of.name);
    } else {
      const text = encodePrefValue(of, value);
      const isKept = place.write(of.storageKey, text);
      // The next start would bring an older one back to the account. Without it, it asks the account.
      if (!isKept && this.isOnAccount(of)) place.remove(of.storageKey);
      next.set(of.name, text);
    }
    this.state = next;
  }

  private isOnAccount({ accountKey }: Preference<unknown>): boolean {
    return accountKey !== null && this.ref.read(ownerProvider) !== null;
  }

  /** What is not kept on the account is that of the device. */
  private placeOf({ accountKey }: Preference<unknown>): Prefs {
    return this.ref.read(accountKey === null ? prefsProvider : ownPrefs);
  }
}

export const preferencesProvider = provider(
  'preferencesProvider',
  controller(() => new PreferencesController()),
);

/** One choice of the learner; the component is drawn again only when that one changes. */
export const usePreference = <T>(of: Preference<T>): T =>
  useWatch(preferencesProvider, (state) => preferenceValueOf(state, of));
