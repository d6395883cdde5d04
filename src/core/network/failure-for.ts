import { jsonObjectOrNull, textOrNull, type JsonObject } from '../records/json/values';
import type { TransportError } from './engine';
import { ApiFailure, ThrottleCode } from './failure';
import { parseRetryAfter, resetTimeOf } from './retry-after';

/** What the server says about an error. */
export interface ApiErrorBody {
  readonly error: string | null;
  readonly code: string | null;
  readonly message: string | null;
  readonly fieldErrors: ReadonlyMap<string, readonly string[]> | null;
  /** The other entries of the envelope. */
  readonly extras: JsonObject;
}

/** The first rule that applies decides: what the body says comes before the status. */
export function failureFor(body: ApiErrorBody | null, status: number | null): ApiFailure {
  const { error = null, code = null, message = null, extras = {} } = body ?? {};
  const says = (word: string) => error === word || code === word;
  if (says('ACCOUNT_BANNED')) return ApiFailure.banned(moderationOf(extras));
  if (says('ACCOUNT_SUSPENDED')) return ApiFailure.suspended(moderationOf(extras));
  if (error === 'MAINTENANCE') {
    return ApiFailure.maintenance({ message, estimatedEnd: textOrNull(extras.estimatedEnd) });
  }
  const throttle = ThrottleCode.fromWire(code);
  const isThrottled = status === 429 || status === 503;
  if (throttle !== 'unknown' && isThrottled) return rateLimitedFailure(throttle, extras);
  return failureForStatus(body, status);
}

function failureForStatus(body: ApiErrorBody | null, status: number | null): ApiFailure {
  const { error = null, code = null, message = null, fieldErrors = null, extras = {} } = body ?? {};
  switch (status ?? 0) {
    case 400:
      return ApiFailure.badRequest({ message: error, code, fieldErrors });
    case 401:
      return ApiFailure.unauthorized();
    case 403:
      return ApiFailure.forbidden({ code, message: error });
    case 404:
      return ApiFailure.notFound({ code });
    case 409:
      return ApiFailure.conflict({ code, message: error, meta: mapOrNull(extras.meta) });
    case 410:
      return ApiFailure.gone({ code, message: error });
    case 422:
      return ApiFailure.unprocessable({ message: error });
    case 429:
      return rateLimitedFailure('rateLimited', extras);
    case 503:
      return ApiFailure.maintenance({ message: message ?? error });
  }
  if (status !== null && status >= 500) return ApiFailure.server({ status, detail: error });
  return ApiFailure.malformed({
    detail: `Unexpected status ${status} with ok:false. error=${error}`,
  });
}

export function failureForTransportError(
  { kind, message }: TransportError,
  isOnline = true,
): ApiFailure {
  if (kind === 'cancelled') return ApiFailure.cancelled();
  const reason = kind === 'timeout' ? 'timeout' : 'unreachable';
  return ApiFailure.network({ kind: isOnline ? reason : 'offline', detail: message });
}

function rateLimitedFailure(code: ThrottleCode, extras: JsonObject): ApiFailure {
  return ApiFailure.rateLimited({
    code,
    retryAfter: parseRetryAfter(null, 0, extras.retryAfter),
    resetsAt: resetTimeOf(extras),
  });
}

function moderationOf({ moderation }: JsonObject) {
  const { expiresAt, reason } = jsonObjectOrNull(moderation) ?? {};
  return { until: textOrNull(expiresAt), reason: textOrNull(reason) };
}

function mapOrNull(value: unknown): ReadonlyMap<string, unknown> | null {
  const json = jsonObjectOrNull(value);
  return json && new Map(Object.entries(json));
}
