import { prefsProvider } from '../platform/prefs';
import { lastAccountIdOn } from './last-account';
import { provider } from './provider';

/** Somebody has signed in on this device before, and can come back. Read anew whenever anybody leaves. */
export const hadAccountHere = provider(
  'hadAccountHere',
  (ref) => lastAccountIdOn(ref.watch(prefsProvider)) !== null,
);
