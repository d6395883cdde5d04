import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { fieldsReader, or } from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
} from '../../../core/records/json/values';

/** How far the learner is from ranked matches. */
interface VersusQuota {
  readonly rankedUnlocked: boolean;
  readonly completedQuickMatches: number;
  readonly requiredQuickMatches: number;
}

export interface QuotaReply {
  readonly ranked: {
    readonly locked: boolean;
    readonly completedQm: number;
    readonly requiredQm: number;
  };
}

const rankedFields = fieldsReader<QuotaReply['ranked']>({
  locked: isTrue,
  completedQm: readJsonIntOrZero,
  requiredQm: or(readJsonInt, 10),
});
const quotaFields = fieldsReader<QuotaReply>({
  ranked: (ranked) => rankedFields(mapOrEmpty(ranked)),
});

function readVersusQuota(data: unknown): VersusQuota {
  const { locked, completedQm, requiredQm } = quotaFields(mapOrEmpty(data)).ranked;
  return {
    rankedUnlocked: !locked,
    completedQuickMatches: completedQm,
    requiredQuickMatches: requiredQm,
  };
}

export const versusQuotaProvider = provider(
  'versusQuotaProvider',
  reading(() => ({ path: '/api/versus/quota', read: readVersusQuota, isFresh: true })),
  { auto: true },
);
