import type { Duration } from '../records/time';
import type { ApiFailure, ThrottleCode } from './failure';

/** How a throttled practice request is presented to the learner. */
type ThrottleRefusalKind = 'rate' | 'quota' | 'ourFault' | 'unknown';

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

/** Waiting helps only where the learner was too fast, not where a quota is used up or we are at fault. */
export function waitOf(failure: ApiFailure): Duration | null {
  if (failure.is !== 'rateLimited') return null;
  const kind = throttleErrorKind(failure.code);
  return (kind === 'rate' || kind === 'unknown') && failure.retryAfter ? failure.retryAfter : null;
}
