import type { Prefs } from '../platform/prefs';

const key = 'velunkora_last_account_id';

/** Whoever was signed in last on this device, and may still be. */
export const lastAccountIdOn = (prefs: Prefs): string | null => prefs.read(key);

export const keepLastAccountId = (prefs: Prefs, id: string): void => void prefs.write(key, id);
