import { enumeration } from '../records/enumeration';
import { family } from '../records/family';
import {
  anything,
  duration,
  int,
  list,
  map,
  optional,
  text,
  time,
  unlabelled,
  type OneOf,
} from '../records/kinds';
import { record } from '../records/record';

export const NetworkFailureKind = enumeration('NetworkFailureKind', [
  'offline',
  'timeout',
  'unreachable',
]);
export type NetworkFailureKind = OneOf<typeof NetworkFailureKind>;

export const ThrottleCode = enumeration('ThrottleCode', {
  rateLimited: 'RATE_LIMITED',
  ipRateLimited: 'IP_RATE_LIMITED',
  quotaExhausted: 'QUOTA_EXHAUSTED',
  costBudgetUser: 'COST_BUDGET_USER',
  costBudgetGlobal: 'COST_BUDGET_GLOBAL',
  antibotPenalty: 'ANTIBOT_PENALTY',
  cooldown: 'COOLDOWN',
  throttleUnavailable: 'THROTTLE_UNAVAILABLE',
  unknown: '',
});
export type ThrottleCode = OneOf<typeof ThrottleCode>;

/** Every way in which an exchange with the server can fail. Controllers keep it; nobody throws it. */
export const ApiFailure = family('ApiFailure', {
  network: { kind: NetworkFailureKind, detail: optional(text) },
  unauthorized: {},
  forbidden: { code: optional(text), message: optional(text) },
  notFound: { code: optional(text) },
  conflict: {
    code: optional(text),
    message: optional(text),
    meta: optional(map(text, anything())),
  },
  gone: { code: optional(text), message: optional(text) },
  unprocessable: { message: optional(text) },
  badRequest: {
    message: optional(text),
    code: optional(text),
    fieldErrors: optional(map(text, list(text))),
  },
  rateLimited: { code: ThrottleCode, retryAfter: optional(duration), resetsAt: optional(time) },
  maintenance: { message: optional(text), estimatedEnd: optional(text) },
  banned: { until: optional(text), reason: optional(text) },
  suspended: { until: optional(text), reason: optional(text) },
  server: { status: optional(int), detail: optional(text) },
  malformed: { detail: text },
  cancelled: {},
});
export type ApiFailure = OneOf<typeof ApiFailure>;

class OkRecord extends record('Ok', { value: unlabelled(anything()) }) {}

/** The decoded answer of an exchange. */
export type Ok<T> = OkRecord & { readonly value: T };
export const Ok = <T>(value: T): Ok<T> => new OkRecord({ value }) as Ok<T>;

/** An exchange that failed, with the reason. */
export class Err extends record('Err', { failure: unlabelled(ApiFailure) }) {}
export const err = (failure: ApiFailure): Err => new Err({ failure });

/** `answer.is === 'Ok'` tells which one it is. */
export type Result<T> = Ok<T> | Err;

export function foldResult<T, R>(
  result: Result<T>,
  onValue: (value: T) => R,
  onFailure: (failure: ApiFailure) => R,
): R {
  return result.is === 'Ok' ? onValue(result.value) : onFailure(result.failure);
}
