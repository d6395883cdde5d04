import type { ThrottleRefusalKind } from '../models/account';
import type { ThrottleCode } from './failure';

const kinds: Readonly<Record<ThrottleCode, ThrottleRefusalKind>> = {
  rateLimited: 'rate',
  ipRateLimited: 'rate',
  antibotPenalty: 'rate',
  cooldown: 'rate',
  quotaExhausted: 'quota',
  costBudgetUser: 'quota',
  costBudgetGlobal: 'ourFault',
  throttleUnavailable: 'ourFault',
  unknown: 'unknown',
};

/** Whether the learner was too fast, has used up a quota, or meets a shortage of ours. */
export const throttleErrorKind = (code: ThrottleCode): ThrottleRefusalKind => kinds[code];
