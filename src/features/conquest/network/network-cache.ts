import { compileNetwork } from './compile-network';
import type { ConquestNetwork } from './conquest-network';
import { conquestNetworkSpecs } from './networks';

const networkCache = new Map<string, ConquestNetwork>();

/** Null where no network has this key: one of a newer version of the application. */
export function networkFor(key: string): ConquestNetwork | null {
  const known = networkCache.get(key);
  if (known) return known;
  const spec = conquestNetworkSpecs().get(key);
  if (!spec) return null;
  const network = compileNetwork(spec);
  networkCache.set(key, network);
  return network;
}
