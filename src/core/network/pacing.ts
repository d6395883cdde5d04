import type { Duration, Time } from '../records/time';

/** What costs the server more than a simple read. The first row that fits counts. */
const weights: readonly (readonly [method: string, prefix: string, weight: number])[] = [
  // A probe that can be throttled is none, and the status has to answer while all else refuses.
  ['GET', '/health', 0],
  ['GET', '/api/system/status', 0],
  ['GET', '/api/user/profile/', 3],
  ['*', '/api/dictionary/search', 4],
  ['*', '/api/discovery', 3],
  ['GET', '/api/quiz/questions', 4],
  ['GET', '/api/flashcard/stats', 4],
  ['POST', '/api/learn/assessments', 8],
  ['POST', '/api/speaking', 4],
  ['POST', '/api/classroom', 3],
  ['GET', '/api/user/home', 3],
  ['GET', '/api/play/dashboard', 3],
  ['POST', '/auth/email/send-verify', 4],
];

export function pacingWeightOf(method: string, path: string): number {
  const fits = ([of, prefix]: (typeof weights)[number]) =>
    (of === '*' || of === method.toUpperCase()) && path.startsWith(prefix);
  return weights.find(fits)?.[2] ?? 1;
}

/** The time that a request of weight 1 takes up. */
const interval: Duration = 250;
const defaultLimit = 120;

/** Spreads bursts out, so that the server does not have to refuse them. */
export class PacingState {
  private limit = defaultLimit;
  /** The end of the time that earlier requests take up. */
  private lastSlot: Time = 0;

  /** How long a request has to wait. A long wait is none: then the server decides. */
  pacingDelay(method: string, path: string, now: Time): Duration {
    const weight = pacingWeightOf(method, path);
    if (weight === 0) return 0;
    this.lastSlot = Math.max(this.lastSlot, now) + interval * weight;
    const wait = this.lastSlot - interval * this.limit * 0.8 - now;
    return wait > 0 && wait <= 2000 ? wait : 0;
  }

  learn(limit: number | null): void {
    if (limit !== null && limit > 0) this.limit = limit;
  }

  holdFor(wait: Duration | null, now: Time): void {
    if (wait !== null) this.lastSlot = Math.max(this.lastSlot, now + wait);
  }

  resetPacing(): void {
    this.lastSlot = 0;
    this.limit = defaultLimit;
  }
}
