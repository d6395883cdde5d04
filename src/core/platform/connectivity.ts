import type { NetworkClass } from '../models/sync';
import { provider } from '../state/provider';

/** As the browser names it; `unknown` where it does not tell, which counts as wifi. */
type ConnectionType =
  | 'wifi'
  | 'ethernet'
  | 'cellular'
  | 'bluetooth'
  | 'wimax'
  | 'other'
  | 'none'
  | 'unknown';

interface Connection extends EventTarget {
  readonly type?: ConnectionType;
  readonly saveData?: boolean;
}

const connection = () => (navigator as { readonly connection?: Connection }).connection;

export function currentConnection(): ConnectionType {
  return navigator.onLine ? (connection()?.type ?? 'unknown') : 'none';
}

/** Whether the browser or the phone is set to save data. */
export const browserSavesData = (): boolean => connection()?.saveData ?? false;

export function networkClassOf(type: ConnectionType): NetworkClass {
  if (type === 'none') return 'none';
  return type === 'wifi' || type === 'ethernet' || type === 'unknown' ? 'wifi' : 'cellular';
}

/** The connection in the words of the server's statistics. */
export function connectionLabelOf(type: ConnectionType): 'none' | 'wifi' | 'mobile' | 'other' {
  if (type === 'bluetooth' || type === 'wimax' || type === 'other') return 'other';
  if (type === 'none') return 'none';
  return type === 'cellular' ? 'mobile' : 'wifi';
}

/** Calls back when the device may be connected in another way. Returns the way to stop. */
export function onConnectionChange(run: () => void): () => void {
  const stop = new AbortController();
  const { signal } = stop;
  for (const event of ['online', 'offline']) addEventListener(event, run, { signal });
  connection()?.addEventListener('change', run, { signal });
  return () => stop.abort();
}

export const networkClassProvider = provider<NetworkClass>('networkClassProvider', (ref) => {
  const current = () => networkClassOf(currentConnection());
  ref.onDispose(onConnectionChange(() => ref.set(current())));
  return current();
});
