import type { JsonObject } from '../records/json/values';
import { syncedPreferences } from './definitions';
import {
  accountValueOf,
  decodePreferenceRaw,
  encodePrefValue,
  type Preference,
} from './preference';

type PrefAction = 'none' | 'keepDevice' | 'adoptAccount';

export interface PrefDecision<T> {
  readonly action: PrefAction;
  /** The value that is to be in force. */
  readonly value: T;
  /** Whether the account has to be told. */
  readonly push: boolean;
}

interface PrefAdoption {
  readonly definition: Preference<unknown>;
  readonly value: unknown;
}

export interface PreferenceReconciliation {
  /** What this device takes over from the account. */
  readonly adoptions: readonly PrefAdoption[];
  /** What the account has to be told, by its own names. */
  readonly patch: JsonObject;
}

/**
 * The device in use wins. The account's value is taken over only where the device has none, and a
 * value on the account that cannot be read is never overwritten: a newer version may have written it.
 */
export function decidePreference<T>(
  deviceRaw: string | null,
  accountRaw: unknown,
  definition: Preference<T>,
): PrefDecision<T> {
  const device = decodePreferenceRaw(definition, deviceRaw);
  const account = decodePreferenceRaw(definition, accountRaw);
  if (device === null) {
    if (account === null) return { action: 'none', value: definition.defaultValue, push: false };
    return { action: 'adoptAccount', value: account, push: false };
  }
  const push =
    account === null
      ? (accountRaw ?? null) === null
      : encodePrefValue(definition, device) !== encodePrefValue(definition, account);
  return { action: 'keepDevice', value: device, push };
}

/**
 * What is chosen while the account is being asked goes its own way: only what is as it was `before` counts.
 * What was `agreed` is no choice of this device any more: another one may have changed it since.
 */
export function reconcilePreferences(
  accountSettings: JsonObject,
  deviceTexts: ReadonlyMap<string, string>,
  before = deviceTexts,
  agreed: ReadonlyMap<string, unknown> = new Map(),
): PreferenceReconciliation {
  const adoptions: PrefAdoption[] = [];
  const patch: { [key: string]: unknown } = {};
  for (const definition of syncedPreferences) {
    const raw = accountSettings[definition.accountKey];
    const deviceRaw = deviceTexts.get(definition.name) ?? null;
    if (deviceRaw !== (before.get(definition.name) ?? null)) continue;
    const isAgreed = deviceRaw !== null && deviceRaw === agreed.get(definition.name);
    const { action, value, push } = decidePreference(isAgreed ? null : deviceRaw, raw, definition);
    const isTakenBack = isAgreed && raw === null;
    if (action === 'adoptAccount' || isTakenBack) adoptions.push({ definition, value });
    if (push) patch[definition.accountKey] = accountValueOf(definition, value);
  }
  return { adoptions, patch };
}
