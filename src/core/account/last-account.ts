import type { Prefs } from '../platform/prefs';

const lastAccountKey = 'velunkora_last_account_id';
/** Those who were signed in before, as far as this device knows that they can come back. The last one first. */
const earlierAccountsKey = 'velunkora_earlier_accounts';
/** Those that were deleted, here or elsewhere, as long as something of them may be left on this device. */
const deletedAccountsKey = 'velunkora_deleted';

/** Under which keys a device remembers who has used it. */
export const accountKeys = [lastAccountKey, earlierAccountsKey, deletedAccountsKey];

/** Whoever was signed in last on this device, and may still be. */
export const lastAccountIdOn = (prefs: Prefs): string | null => accountsOn(prefs)[0] ?? null;

export const deletedAccountsOn = (prefs: Prefs): readonly string[] =>
  idsIn(prefs, deletedAccountsKey);

export const keepLastAccountId = (prefs: Prefs, id: string): void =>
  keepAccounts(prefs, [id, ...without(id, accountsOn(prefs))]);

/** Nobody can come back to it. */
export function markDeleted(prefs: Prefs, id: string): void {
  keepAccounts(prefs, without(id, accountsOn(prefs)));
  keepIds(prefs, deletedAccountsKey, [id, ...without(id, deletedAccountsOn(prefs))]);
}

/** Nothing of it is left here. */
export const forgetDeleted = (prefs: Prefs, id: string): void =>
  keepIds(prefs, deletedAccountsKey, without(id, deletedAccountsOn(prefs)));

/** Older builds have kept all of them under the first key. */
const accountsOn = (prefs: Prefs): readonly string[] => [
  ...idsIn(prefs, lastAccountKey),
  ...idsIn(prefs, earlierAccountsKey),
];

function keepAccounts(prefs: Prefs, ids: readonly string[]): void {
  keepIds(prefs, lastAccountKey, ids.slice(0, 1));
  keepIds(prefs, earlierAccountsKey, ids.slice(1));
}

const idsIn = (prefs: Prefs, key: string): readonly string[] => prefs.read(key)?.split(' ') ?? [];

function keepIds(prefs: Prefs, key: string, ids: readonly string[]): void {
  if (ids.length > 0) prefs.write(key, ids.join(' '));
  else prefs.remove(key);
}

const without = (id: string, ids: readonly string[]) => ids.filter((one) => one !== id);
