import type { NetworkClass } from '../models/sync';
import { provider } from '../state/provider';

interface Connection extends EventTarget {
  readonly type?: string;
}

/** What the device is connected by. A browser that does not tell is taken to be on wifi. */
export function currentNetworkClass(): NetworkClass {
  if (!navigator.onLine) return 'none';
  const type = connection()?.type ?? 'unknown';
  if (type === 'none') return 'none';
  return ['cellular', 'bluetooth', 'wimax', 'other'].includes(type) ? 'cellular' : 'wifi';
}

const connection = () => (navigator as { readonly connection?: Connection }).connection;

export const networkClassProvider = provider<NetworkClass>('networkClassProvider', (ref) => {
  const changed = () => ref.set(currentNetworkClass());
  const sources = [window, connection()];
  for (const source of sources) {
    for (const event of ['online', 'offline', 'change']) source?.addEventListener(event, changed);
  }
  ref.onDispose(() => {
    for (const source of sources) {
      for (const event of ['online', 'offline', 'change'])
        source?.removeEventListener(event, changed);
    }
  });
  return currentNetworkClass();
});
