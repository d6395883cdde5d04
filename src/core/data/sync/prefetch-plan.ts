import type { PrefetchPolicy } from '../../models/settings';
import { SyncScope, type NetworkClass } from '../../models/sync';
import { flag, set } from '../../records/kinds';
import { record } from '../../records/record';
import { pullableScopes, vitalScopes } from '../stores/pullable-scopes';

/** How much to fetch ahead over the present connection. */
export class PrefetchPlan extends record('PrefetchPlan', {
  scopes: set(SyncScope),
  warmContent: flag,
  dueTodayOnly: flag,
}) {
  toString() {
    const { scopes, warmContent, dueTodayOnly } = this;
    return `PrefetchPlan(scopes: ${scopes.size}, warmContent: ${warmContent}, dueTodayOnly: ${dueTodayOnly})`;
  }
}

export function buildPrefetchPlan(
  dataSaver: boolean,
  network: NetworkClass,
  policy: PrefetchPolicy,
): PrefetchPlan {
  if (network === 'none') {
    return new PrefetchPlan({ scopes: new Set(), warmContent: false, dueTodayOnly: true });
  }
  const onWifi = network === 'wifi';
  return new PrefetchPlan({
    scopes: new Set(onWifi ? pullableScopes : vitalScopes),
    warmContent: !dataSaver && policy !== 'never' && (onWifi || policy === 'wifiAndCellular'),
    dueTodayOnly: !onWifi,
  });
}
