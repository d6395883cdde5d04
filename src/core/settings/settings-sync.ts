import { accountIdOf } from '../account/account';
import { apiClientProvider } from '../account/api';
import { localeControllerProvider, parseUiLocale } from '../account/locale';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import { storedReads } from '../data/stored-read';
import type { UiLocale } from '../models/account';
import { ignoreData } from '../network/client';
import { ApiFailure } from '../network/failure';
import { clockProvider } from '../platform/clock';
import { networkClassProvider } from '../platform/connectivity';
import { delayed } from '../platform/delayed';
import type { Preference } from '../preferences/preference';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import { mapOrEmpty, type JsonObject } from '../records/json/values';
import { initial, optional, set, text } from '../records/kinds';
import { record } from '../records/record';
import type { Duration } from '../records/time';
import { controller, Notifier } from '../state/notifier';
import {
  mergeAccountSettings,
  settingsBootstrapControllerProvider,
  settingsBootstrapPath,
  withSettings,
} from './account-settings';
import { LostAnswers } from './lost-answers';
import { PrefSaveBatcher, PrefSaveState, type SettingChange } from './save-batcher';

type SettingsWriteOutcome = 'staged' | 'unreachable';

const pauseBetweenLooks: Duration = 5000;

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
  private lost = new LostAnswers();
  /** Changed while the account's settings were being read: that answer may be older. */
  private newer: JsonObject = {};

  build(): SettingsSyncState {
    const { ref } = this;
    this.batcher = null;
    const userId = accountIdOf(ref.read(sessionProvider));
    if (userId === null) return new SettingsSyncState();
    const batcher = this.batcherOf(userId);
    this.batcher = batcher;
    this.lost = new LostAnswers();
    this.newer = {};
    ref.onDispose(ref.control(sessionProvider).beforeSignOut(() => batcher.flushPrefWrites()));
    ref.listen(networkClassProvider, (_, before) => {
      if (before !== 'none') return;
      if (!this.lost.isEmpty) this.lookAtAccount();
      this.clearUnreachable();
    });
    ref.listen(settingsBootstrapControllerProvider, (now, before) => {
      if (!before.isLoading || now.isLoading) return;
      const { newer } = this;
      this.newer = {};
      this.merge(newer);
      if (now.stale || now.failure) return;
      this.lost.settle(now.known?.value.settings ?? new Map());
      this.clearUnreachable();
    });
    return new SettingsSyncState();
  }

  writeSyncedPreference<T>(value: T, definition: Preference<T>): SettingsWriteOutcome {
    // What only this device keeps needs nobody else.
    if (definition.accountKey !== null && this.isUnreachable()) return 'unreachable';
    const preferences = this.ref.control(preferencesProvider);
    const previous = preferenceValueOf(preferences.state, definition);
    const patch = preferences.applySettingValue(value, definition);
    this.stage(definition.name, {
      patch,
      value,
      previousValue: previous,
      apply: (one) => this.merge(preferences.applySettingValue(one as T, definition)),
    });
    return 'staged';
  }

  /** For what only the account keeps, such as who may see a profile. */
  stageAccountSetting(
    key: string,
    patch: JsonObject,
    previousPatch: JsonObject,
    apply?: (patch: JsonObject) => void,
  ): SettingsWriteOutcome {
    if (this.isUnreachable()) return 'unreachable';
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
    return 'staged';
  }

  /** The language changes on this device even when the account cannot be told. */
  changeUiLocale(chosen: UiLocale): SettingsWriteOutcome {
    const locales = this.ref.control(localeControllerProvider);
    const previous = { uiLocale: locales.state.locale };
    locales.setUiLocale(chosen);
    return this.stageAccountSetting('set-language', { uiLocale: chosen }, previous, (patch) => {
      const locale = parseUiLocale(patch.uiLocale);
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
        const follow = (told: unknown) => withSettings(told, patch);
        void ref.read(storedReads).amend(settingsBootstrapPath, follow);
      },
      lost: (key, change) => this.lost.add(key, change),
      report: (saveState, keys, failure = null) => {
        this.state = new SettingsSyncState({ saveState, keys: new Set(keys), failure });
        if (saveState === 'unreachable') this.lookAtAccount();
      },
      isCurrent: () => ref.alive,
    });
  }

  private stage(key: string, change: SettingChange): void {
    if (Object.keys(change.patch).length === 0) return;
    this.lost.forget(key);
    this.batcher?.stageSettingsChange(key, change);
  }

  private merge(changes: JsonObject): void {
    if (!this.batcher) return;
    const bootstrap = this.ref.control(settingsBootstrapControllerProvider);
    if (bootstrap.state.isLoading) this.newer = { ...this.newer, ...changes };
    mergeAccountSettings(bootstrap, changes);
  }

  private isUnreachable = (): boolean => this.state.saveState === 'unreachable';

  /** Until it answers: the device may be on a network all the time, and never be told of another. */
  private lookAtAccount(): void {
    const { ref } = this;
    if (ref.read(networkClassProvider) === 'none') return;
    // An answer that is on its way may be from before.
    ref.read(apiClientProvider).invalidateCachedPath(settingsBootstrapPath);
    void ref
      .control(settingsBootstrapControllerProvider)
      .refresh()
      .then(() => {
        if (!ref.alive || (!this.isUnreachable() && this.lost.isEmpty)) return;
        ref.read(clockProvider).after(pauseBetweenLooks, () => ref.alive && this.lookAtAccount());
      });
  }

  private clearUnreachable(): void {
    if (this.isUnreachable()) this.state = new SettingsSyncState();
  }
}

export const settingsSyncControllerProvider = provider(
  'settingsSyncControllerProvider',
  controller(() => new SettingsSyncController()),
);
