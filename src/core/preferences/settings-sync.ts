import { accountIdOf } from '../account/account';
import { apiClientProvider } from '../account/api';
import { localeControllerProvider, parseUiLocale } from '../account/locale';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import { storedReads } from '../data/stored-read';
import type { UiLocale } from '../models/account';
import { PrefSaveState, type SettingsWriteOutcome } from '../models/settings';
import { ignoreData } from '../network/client';
import { ApiFailure } from '../network/failure';
import { networkClassProvider } from '../platform/connectivity';
import { delayed } from '../platform/delayed';
import { mapOrEmpty, type JsonObject } from '../records/json/values';
import { initial, optional, set, text } from '../records/kinds';
import { record } from '../records/record';
import { controller, Notifier } from '../state/notifier';
import {
  mergeAccountSettings,
  settingsBootstrapControllerProvider,
  settingsBootstrapPath,
} from './account-settings';
import type { Preference } from './preference';
import { preferencesProvider, preferenceValueOf } from './preferences';
import { PrefSaveBatcher, type Rollback } from './save-batcher';

/** How the last changes fare on their way to the account. */
export class SettingsSyncState extends record('SettingsSyncState', {
  saveState: initial(PrefSaveState, 'idle'),
  failure: optional(ApiFailure),
  /** Which settings this is about. */
  keys: initial(set(text), new Set()),
}) {}

/**
 * The one way to change a setting. It takes effect on this device at once and is saved to the account; what
 * the account does not take is put back. A guest's choices stay on the device until they sign in.
 */
export class SettingsSyncController extends Notifier<SettingsSyncState> {
  private batcher: PrefSaveBatcher | null = null;

  build(): SettingsSyncState {
    const { ref } = this;
    this.batcher = null;
    const userId = accountIdOf(ref.read(sessionProvider));
    if (userId === null) return new SettingsSyncState();
    this.batcher = this.batcherOf(userId);
    ref.listen(networkClassProvider, (_, before) => {
      if (before === 'none') this.clearUnreachable();
    });
    ref.listen(settingsBootstrapControllerProvider, ({ isLoading, isStale, failure }, before) => {
      if (before.isLoading && !isLoading && !isStale && !failure) this.clearUnreachable();
    });
    return new SettingsSyncState();
  }

  writeSyncedPreference<T>(value: T, definition: Preference<T>): SettingsWriteOutcome {
    if (this.isUnreachable()) return 'unreachable';
    const preferences = this.ref.control(preferencesProvider);
    const previous = preferenceValueOf(preferences.state, definition);
    const patch = preferences.applySettingValue(value, definition);
    this.stage(definition.name, previous, patch, (before) =>
      this.merge(preferences.applySettingValue(before as T, definition)),
    );
    return 'staged';
  }

  /** For what only the account keeps, such as who may see a profile. */
  stageAccountSetting(
    key: string,
    patch: JsonObject,
    previousPatch: JsonObject,
    rollback?: Rollback,
  ): SettingsWriteOutcome {
    if (this.isUnreachable()) return 'unreachable';
    this.merge(patch);
    this.stage(key, previousPatch, patch, (before) => {
      this.merge(mapOrEmpty(before));
      rollback?.(before);
    });
    return 'staged';
  }

  /** The language changes on this device even when the account cannot be told. */
  changeUiLocale(chosen: UiLocale): SettingsWriteOutcome {
    const locales = this.ref.control(localeControllerProvider);
    const previous = { uiLocale: locales.state.locale };
    locales.setUiLocale(chosen);
    return this.stageAccountSetting('set-language', { uiLocale: chosen }, previous, (before) => {
      const locale = parseUiLocale(mapOrEmpty(before).uiLocale);
      if (locale) locales.setUiLocale(locale);
    });
  }

  private batcherOf(userId: string): PrefSaveBatcher {
    const { ref } = this;
    const api = ref.watch(apiClientProvider);
    const isWanted = () => accountIdOf(ref.read(sessionProvider)) === userId;
    return new PrefSaveBatcher({
      delayed: delayed(ref, 500),
      send: (patch) =>
        api.sendMutation('PATCH', '/api/user/settings', ignoreData, patch, { isWanted }),
      saved: (patch) => {
        this.merge(patch);
        void ref.read(storedReads).forget(settingsBootstrapPath);
      },
      report: (saveState, keys, failure = null) => {
        this.state = new SettingsSyncState({ saveState, keys: new Set(keys), failure });
      },
      isCurrent: () => ref.alive,
    });
  }

  private stage(key: string, previous: unknown, patch: JsonObject, rollback: Rollback): void {
    if (Object.keys(patch).length === 0) return;
    this.batcher?.stageSettingsChange(key, previous, patch, rollback);
  }

  private merge(changes: JsonObject): void {
    if (this.batcher) {
      mergeAccountSettings(this.ref.control(settingsBootstrapControllerProvider), changes);
    }
  }

  /** Another look at the account ends it, also on a line that was never gone. */
  private isUnreachable(): boolean {
    if (this.state.saveState !== 'unreachable') return false;
    void this.ref.control(settingsBootstrapControllerProvider).refresh();
    return true;
  }

  private clearUnreachable(): void {
    if (this.state.saveState === 'unreachable') this.state = new SettingsSyncState();
  }
}

export const settingsSyncControllerProvider = provider(
  'settingsSyncControllerProvider',
  controller(() => new SettingsSyncController()),
);
