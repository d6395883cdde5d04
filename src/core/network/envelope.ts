import {
  jsonObjectOrNull,
  stringOrNull,
  textOrNull,
  type JsonObject,
} from '../records/json/values';
import { ApiFailure, err, Ok, ThrottleCode, type Result } from './failure';
import { parseRetryAfter, resetTimeOf } from './retry-after';

/** What came back of one request: a reply with any status, or nothing but the reason. */
export interface RawResponse {
  readonly status: number | null;
  readonly body: unknown;
  readonly failure: ApiFailure | null;
}

/** Turns the data of an envelope into a value; throws what it cannot read. */
export type DataReader<T> = (data: unknown) => T;

/** What the server says about an error. */
interface ApiErrorBody {
  readonly error: string | null;
  readonly code: string | null;
  readonly message: string | null;
  readonly fieldErrors: ReadonlyMap<string, readonly string[]> | null;
  /** The other entries of the envelope. */
  readonly extras: JsonObject;
}

type Envelope<T> =
  | { readonly is: 'data'; readonly value: T }
  | { readonly is: 'error'; readonly body: ApiErrorBody }
  | { readonly is: 'malformed'; readonly reason: string };

/** The only way in which a reply becomes a result. */
export function decodeResponse<T>(response: RawResponse, read: DataReader<T>): Result<T> {
  const { status, body, failure } = response;
  if (failure) return err(failure);
  const envelope = decodeEnvelope(body, read);
  const isGood = status !== null && status >= 200 && status <= 299;
  if (envelope.is === 'error') return err(failureFor(envelope.body, status));
  if (!isGood) return err(failureFor(null, status));
  if (envelope.is === 'data') return Ok(envelope.value);
  return err(ApiFailure.malformed({ detail: `${envelope.reason} (status ${status})` }));
}

/** The envelope is `{ ok: true, data }` or `{ ok: false, error, code? }`. */
export function decodeEnvelope<T>(body: unknown, read: DataReader<T>): Envelope<T> {
  const envelope = jsonObjectOrNull(body);
  if (!envelope) return malformed(`Response body is ${kindOf(body)}, expected a JSON object.`);
  if (typeof envelope.ok !== 'boolean') {
    const keys = Object.keys(envelope).join(', ');
    return malformed(`Response has no boolean "ok" field. Keys: ${keys}`);
  }
  if (!envelope.ok) return { is: 'error', body: readErrorBody(envelope) };
  try {
    return { is: 'data', value: read(envelope.data ?? null) };
  } catch (error) {
    return malformed(`Could not decode "data". ${String(error)}`);
  }
}

/** The entries beside "ok" and "data": paging, counts. */
export function readEnvelopeExtras(body: unknown): JsonObject {
  const { ok: _ok, data: _data, ...extras } = jsonObjectOrNull(body) ?? {};
  return extras;
}

const malformed = (reason: string) => ({ is: 'malformed', reason }) as const;

/** The name of a JSON value's kind, for messages. */
export function kindOf(value: unknown): string {
  if (value === null || value === undefined) return 'null';
  if (Array.isArray(value)) return 'a list';
  return (
    { string: 'a text', number: 'a number', boolean: 'a boolean' }[typeof value as string] ??
    'an object'
  );
}

function readErrorBody(envelope: JsonObject): ApiErrorBody {
  const { ok: _ok, data: _data, error, code, message, ...extras } = envelope;
  const details = jsonObjectOrNull(error);
  return {
    error: textOrNull(error),
    code: textOrNull(code),
    message: details ? null : textOrNull(message),
    fieldErrors: details ? readFieldErrors(details.fieldErrors) : null,
    extras,
  };
}

function readFieldErrors(value: unknown): ReadonlyMap<string, readonly string[]> | null {
  const errors = Object.entries(jsonObjectOrNull(value) ?? {}).flatMap(([field, texts]) => {
    const readable = Array.isArray(texts) ? texts.filter((text) => typeof text === 'string') : [];
    return readable.length > 0 ? [[field, readable] as const] : [];
  });
  return errors.length > 0 ? new Map(errors) : null;
}

/** The first rule that applies decides: what the body says comes before the status. */
function failureFor(body: ApiErrorBody | null, status: number | null): ApiFailure {
  const { error = null, code = null, message = null, fieldErrors = null, extras = {} } = body ?? {};
  const says = (word: string) => error === word || code === word;
  if (says('ACCOUNT_BANNED')) return ApiFailure.banned(moderationOf(extras));
  if (says('ACCOUNT_SUSPENDED')) return ApiFailure.suspended(moderationOf(extras));
  if (error === 'MAINTENANCE') {
    return ApiFailure.maintenance({ message, estimatedEnd: textOrNull(extras.estimatedEnd) });
  }
  const throttle = ThrottleCode.fromWire(code);
  const isThrottled = status === 429 || status === 503;
  if (throttle !== 'unknown' && isThrottled) return rateLimitedFailure(throttle, extras);
  switch (status ?? 0) {
    case 400:
      return ApiFailure.badRequest({ message: error, code, fieldErrors });
    case 401:
      return ApiFailure.unauthorized();
    case 403:
      return ApiFailure.forbidden({ code, message: error });
    case 404:
      return ApiFailure.notFound({ code });
    case 409: {
      const meta = jsonObjectOrNull(extras.meta);
      return ApiFailure.conflict({
        code,
        message: error,
        meta: meta && new Map(Object.entries(meta)),
      });
    }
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

function moderationOf({ moderation }: JsonObject) {
  const { expiresAt, reason } = jsonObjectOrNull(moderation) ?? {};
  return { until: textOrNull(expiresAt), reason: textOrNull(reason) };
}

function rateLimitedFailure(code: ThrottleCode, extras: JsonObject): ApiFailure {
  return ApiFailure.rateLimited({
    code,
    retryAfter: parseRetryAfter(null, Date.now(), extras.retryAfter),
    resetsAt: resetTimeOf(extras),
  });
}

/** The word that the server's refusal carries, where it carries one. */
export const refusalCodeOf = (failure: ApiFailure): string | null =>
  'code' in failure ? stringOrNull(failure.code) : null;
