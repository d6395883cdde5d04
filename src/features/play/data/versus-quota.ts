import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { mapOrEmpty, readJsonInt, readJsonIntOrZero } from '../../../core/records/json/values';

/** How far the learner is from ranked matches. */
export interface VersusQuota {
  readonly rankedUnlocked: boolean;
  readonly completedQuickMatches: number;
  readonly requiredQuickMatches: number;
}

function readVersusQuota(data: unknown): VersusQuota {
  const ranked = mapOrEmpty(mapOrEmpty(data).ranked);
  return {
    rankedUnlocked: ranked.locked !== true,
    completedQuickMatches: readJsonIntOrZero(ranked.completedQm),
    requiredQuickMatches: readJsonInt(ranked.requiredQm) ?? 10,
  };
}

export const versusQuotaProvider = provider(
  'versusQuotaProvider',
  reading(() => ({ path: '/api/versus/quota', read: readVersusQuota, isFresh: true })),
  { auto: true },
);
