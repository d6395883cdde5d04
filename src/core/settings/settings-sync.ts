import { accountIdOf } from '../account/account';
import { localeControllerProvider, parseUiLocale } from '../account/locale';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import { appDatabaseProvider } from '../data/database/provider';
import { settingsChange, waitingSettings } from '../data/outbox/account-changes';
import { storedReads } from '../data/stored-read';
import { outboxProvider } from '../data/sync/providers';
import type { UiLocale } from '../models/account';
import { ignoreData } from '../network/client';
import { ApiFailure } from '../network/failure';
import { delayed } from '../platform/delayed';
import { ownPrefs } from '../platform/prefs';
import { keepAgreedChoices } from '../preferences/agreed-choices';
import type { Preference } from '../preferences/preference';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import { mapOrEmpty, type JsonObject } from '../records/json/values';
import { initial, optional, set, text } from '../records/kinds';
import { record } from '../records/record';
import { controller, Notifier } from '../state/notifier';
import {
  mergeAccountSettings,
  settingsBootstrapControllerProvider,
  settingsBootstrapPath,
  withSettings,
} from './account-settings';
import { PrefSaveBatcher, PrefSaveState, type SettingChange } from './save-batcher';

/** How the last changes fare on their way to the account. */
class SettingsSyncState extends record('SettingsSyncState', {
  saveState: initial(PrefSaveState, 'idle'),
  failure: optional(ApiFailure),
  /** Which settings this is about. */
  keys: initial(set(text), new Set()),
}) {}

/**
 * The one way to change a setting. It takes effect on this device at once and is saved to the account, as
 * soon as that can be reached; only what the account refuses is put back. A guest's choices stay on the
 * device until they sign in.
 */
class SettingsSyncController extends Notifier<SettingsSyncState> {
  private batcher: PrefSaveBatcher | null = null;
  /** Changed while the account's settings were being read: that answer may be older. */
  private newer: JsonObject = {};

  build(): SettingsSyncState {
    const { ref } = this;
    this.batcher = null;
    this.newer = {};
    const userId = accountIdOf(ref.read(sessionProvider));
    if (userId === null) return new SettingsSyncState();
    const batcher = this.makeBatcher();
    this.batcher = batcher;
    ref.onDispose(ref.control(sessionProvider).beforeSignOut(() => batcher.flushPrefWrites()));
    ref.listen(settingsBootstrapControllerProvider, (now, before) => {
      if (!before.isLoading || now.isLoading) return;
      const { newer } = this;
      this.newer = {};
      this.merge(newer);
      void this.showWaiting(userId);
    });
    return new SettingsSyncState();
  }

  writeSyncedPreference<T>(value: T, definition: Preference<T>): void {
    const preferences = this.ref.control(preferencesProvider);
    const previous = preferenceValueOf(preferences.state, definition);
    const patch = preferences.applySettingValue(value, definition);
    this.stage(definition.name, {
      patch,
      value,
      previousValue: previous,
      apply: (one) => {
        const patchBefore = preferences.applySettingValue(one as T, definition);
        // No choice of this device: a start would bring it to the account else.
        keepAgreedChoices(this.ref.read(ownPrefs), patchBefore);
        this.merge(patchBefore);
      },
    });
  }

  /** For what only the account keeps, such as who may see a profile. */
  stageAccountSetting(
    key: string,
    patch: JsonObject,
    previousPatch: JsonObject,
    apply?: (patch: JsonObject) => void,
  ): void {
    this.merge(patch);
    this.stage(key, {
      patch,
      value: patch,
      previousValue: previousPatch,
      apply: (one) => {
        this.merge(mapOrEmpty(one));
        apply?.(mapOrEmpty(one));
      },
    });
  }

  changeUiLocale(chosen: UiLocale): void {
    const locales = this.ref.control(localeControllerProvider);
    const previous = { uiLocale: locales.state.locale };
    locales.setUiLocale(chosen);
    this.stageAccountSetting('set-language', { uiLocale: chosen }, previous, (patch) => {
      const locale = parseUiLocale(patch.uiLocale);
      if (locale) locales.setUiLocale(locale);
    });
  }

  private makeBatcher(): PrefSaveBatcher {
    const { ref } = this;
    const outbox = ref.read(outboxProvider);
    return new PrefSaveBatcher({
      delayed: delayed(ref, 500),
      send: (patch) => outbox.send(settingsChange(patch), ignoreData),
      saved: (patch) => {
        this.merge(patch);
        keepAgreedChoices(ref.read(ownPrefs), patch);
        const follow = (told: unknown) => withSettings(told, patch);
        void ref.read(storedReads).amend(settingsBootstrapPath, follow);
      },
      report: (saveState, keys, failure = null) => {
        this.state = new SettingsSyncState({ saveState, keys: new Set(keys), failure });
      },
      isCurrent: () => ref.alive,
    });
  }

  private stage(key: string, change: SettingChange): void {
    if (Object.keys(change.patch).length > 0) this.batcher?.stageSettingsChange(key, change);
  }

  private merge(changes: JsonObject): void {
    if (!this.batcher) return;
    const bootstrap = this.ref.control(settingsBootstrapControllerProvider);
    if (bootstrap.state.isLoading) this.newer = { ...this.newer, ...changes };
    mergeAccountSettings(bootstrap, changes);
  }

  /** What was chosen in an earlier run, and has not reached the account, holds all the same. */
  private async showWaiting(userId: string): Promise<void> {
    const { ref } = this;
    const waiting = await waitingSettings(ref.read(appDatabaseProvider), userId).catch(() => null);
    if (!ref.alive || !waiting) return;
    mergeAccountSettings(ref.control(settingsBootstrapControllerProvider), waiting);
    this.followOtherDevices();
  }

  /** Only by news, and not while a choice of this device is on its way. */
  private followOtherDevices(): void {
    const { known, stale, isLoading } = this.ref.read(settingsBootstrapControllerProvider);
    const isOnItsWay = ['saving', 'unreachable'].includes(this.state.saveState);
    const settings = known?.value.settings;
    if (!settings || stale || isLoading || isOnItsWay) return;
    this.ref.control(preferencesProvider).reconcileWith(Object.fromEntries(settings));
  }
}

export const settingsSyncControllerProvider = provider(
  'settingsSyncControllerProvider',
  controller(() => new SettingsSyncController()),
);
