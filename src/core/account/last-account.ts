import { prefsProvider, type Prefs } from '../platform/prefs';
import { provider } from '../state/provider';

const key = 'velunkora_last_account_id';

/** Whoever was signed in last on this device, and may still be. */
export const lastAccountIdOn = (prefs: Prefs): string | null => prefs.read(key);

export const keepLastAccountId = (prefs: Prefs, id: string): void => void prefs.write(key, id);

/** Somebody has signed in here before. */
export const hadAccountHere = provider(
  'hadAccountHere',
  (ref) => lastAccountIdOn(ref.watch(prefsProvider)) !== null,
);
