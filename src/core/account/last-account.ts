import type { Prefs } from '../platform/prefs';

/** The accounts that were used on this device and are still there, as far as it knows. The last one first. */
export const accountsKey = 'velunkora_last_account_id';

const accountsOn = (prefs: Prefs): readonly string[] => prefs.read(accountsKey)?.split(' ') ?? [];

/** Whoever was signed in last on this device, and may still be. */
export const lastAccountIdOn = (prefs: Prefs): string | null => accountsOn(prefs)[0] ?? null;

export const keepLastAccountId = (prefs: Prefs, id: string): void =>
  void prefs.write(accountsKey, [id, ...othersOn(prefs, id)].join(' '));

/** The account was deleted, here or elsewhere: nobody can come back to it. */
export function forgetAccountId(prefs: Prefs, id: string): void {
  const others = othersOn(prefs, id);
  if (others.length > 0) prefs.write(accountsKey, others.join(' '));
  else prefs.remove(accountsKey);
}

const othersOn = (prefs: Prefs, id: string) => accountsOn(prefs).filter((one) => one !== id);
