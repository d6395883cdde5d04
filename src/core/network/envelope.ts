import { kindOf } from '../records/json/required';
import { jsonObjectOrNull, textOrNull, type JsonObject } from '../records/json/values';
import { ApiFailure, err, Ok, type Result } from './failure';
import { failureFor, type ApiErrorBody } from './failure-for';

/** What came back of one request: a reply with any status, or nothing but the reason. */
export interface RawResponse {
  readonly status: number | null;
  readonly body: unknown;
  readonly failure: ApiFailure | null;
}

/** Turns the data of an envelope, and what stands beside it, into a value; throws what it cannot read. */
export type DataReader<T> = (data: unknown, extras: JsonObject) => T;

type EnvelopeOutcome<T> =
  | { readonly is: 'data'; readonly value: T }
  | { readonly is: 'error'; readonly body: ApiErrorBody }
  | { readonly is: 'malformed'; readonly reason: string };

/** The only way in which a reply becomes a result. */
export function decodeResponse<T>(response: RawResponse, read: DataReader<T>): Result<T> {
  const { status, body, failure } = response;
  if (failure) return err(failure);
  const outcome = decodeEnvelope(body, read);
  const isGood = status !== null && status >= 200 && status <= 299;
  if (outcome.is === 'error') return err(failureFor(outcome.body, status));
  if (!isGood) return err(failureFor(null, status));
  if (outcome.is === 'data') return Ok(outcome.value);
  return err(ApiFailure.malformed({ detail: `${outcome.reason} (status ${status})` }));
}

/** The envelope is `{ ok: true, data }` or `{ ok: false, error, code? }`. */
function decodeEnvelope<T>(body: unknown, read: DataReader<T>): EnvelopeOutcome<T> {
  const envelope = jsonObjectOrNull(body);
  if (!envelope) return malformed(`Response body is ${kindOf(body)}, expected a JSON object.`);
  if (typeof envelope.ok !== 'boolean') {
    const keys = Object.keys(envelope).join(', ');
    return malformed(`Response has no boolean "ok" field. Keys: ${keys}`);
  }
  if (!envelope.ok) return { is: 'error', body: readErrorBody(envelope) };
  try {
    return { is: 'data', value: read(envelope.data ?? null, readEnvelopeExtras(envelope)) };
  } catch (error) {
    return malformed(`Could not decode "data" as expected. ${String(error)}`);
  }
}

/** The entries beside "ok" and "data": paging, counts. */
function readEnvelopeExtras(body: unknown): JsonObject {
  const { ok: _ok, data: _data, ...extras } = jsonObjectOrNull(body) ?? {};
  return extras;
}

const malformed = (reason: string) => ({ is: 'malformed', reason }) as const;

function readErrorBody(envelope: JsonObject): ApiErrorBody {
  const { ok: _ok, data: _data, error, code, message, ...extras } = envelope;
  const details = jsonObjectOrNull(error);
  return {
    error: textOrNull(error),
    code: textOrNull(code),
    message: details ? null : textOrNull(message),
    fieldErrors: details && readFieldErrors(details.fieldErrors),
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
