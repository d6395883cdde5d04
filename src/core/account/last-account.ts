import type { Prefs } from '../platform/prefs';

/** The accounts that were used on this device and are still there, as far as it knows. The last one first. */
export const accountsKey = 'velunkora_last_account_id';
/** Those that were deleted, here or elsewhere, as long as something of them may be left on this device. */
export const deletedAccountsKey = 'velunkora_deleted';

const idsIn = (prefs: Prefs, key: string): readonly string[] => prefs.read(key)?.split(' ') ?? [];

/** Whoever was signed in last on this device, and may still be. */
export const lastAccountIdOn = (prefs: Prefs): string | null =>
  idsIn(prefs, accountsKey)[0] ?? null;

export const deletedAccountsOn = (prefs: Prefs): readonly string[] =>
  idsIn(prefs, deletedAccountsKey);

export const keepLastAccountId = (prefs: Prefs, id: string): void => add(prefs, accountsKey, id);

/** Nobody can come back to it. */
export function markDeleted(prefs: Prefs, id: string): void {
  drop(prefs, accountsKey, id);
  add(prefs, deletedAccountsKey, id);
}

/** Nothing of it is left here. */
export const forgetDeleted = (prefs: Prefs, id: string): void =>
  drop(prefs, deletedAccountsKey, id);

const add = (prefs: Prefs, key: string, id: string): void =>
  void prefs.write(key, [id, ...othersIn(prefs, key, id)].join(' '));

function drop(prefs: Prefs, key: string, id: string): void {
  const others = othersIn(prefs, key, id);
  if (others.length > 0) prefs.write(key, others.join(' '));
  else prefs.remove(key);
}

const othersIn = (prefs: Prefs, key: string, id: string) =>
  idsIn(prefs, key).filter((one) => one !== id);
