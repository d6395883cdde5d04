import { networkClassProvider } from '../../platform/connectivity';
import { preferences } from '../../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../../preferences/preferences';
import type { Ref } from '../../state/ref';
import { buildPrefetchPlan } from './prefetch-plan';

/** How much to fetch for a time without a connection: a few things over any line, more where data is cheap. */
export function amountAhead(ref: Pick<Ref, 'read'>): 'nothing' | 'few' | 'many' {
  const chosen = ref.read(preferencesProvider);
  const savesData = preferenceValueOf(chosen, preferences.dataSaver);
  const policy = preferenceValueOf(chosen, preferences.syncOverCellular);
  if (savesData || policy === 'never') return 'nothing';
  const { warmContent } = buildPrefetchPlan(savesData, ref.read(networkClassProvider), policy);
  return warmContent ? 'many' : 'few';
}
