import type { ApiClient } from '../../network/client';
import { apiFailureCode, refusesChange } from '../../network/consequences';
import type { DataReader, RawResponse } from '../../network/envelope';
import { ApiFailure, err, type Result } from '../../network/failure';
import { jsonObjectOrNull, type JsonObject } from '../../records/json/values';
import type { LearnerLine } from './learner-line';

interface Exchange<T> {
  readonly method: string;
  readonly path: string;
  readonly body: JsonObject;
  readonly read: DataReader<T>;
}

export async function sendChanges<T>(
  { api, isWanted }: LearnerLine,
  { method, path, body, read }: Exchange<T>,
): Promise<Result<T>> {
  return judge(api, await api.sendChange(method, path, body, { isWanted }), read);
}

/**
 * Whatever stands before the server answers, too: with a page of its own, or while there is no server.
 * Only what the server itself refuses is refused; all else is a failure that passes.
 */
export function judge<T>(
  api: ApiClient,
  response: RawResponse,
  read: DataReader<T>,
  isRepeated = false,
): Result<T> {
  const answer = api.decode(response, read);
  if (answer.is === 'Ok' || !refusesChange(answer.failure)) return answer;
  if (isMeant(answer.failure, response, isRepeated)) return answer;
  return err(ApiFailure.server({ detail: apiFailureCode(answer.failure) }));
}

/**
 * A closed or missing address says nothing about a change, not even in the server's own words. But it need
 * not name what is missing: when it says so again and again, that is not the address.
 */
function isMeant(failure: ApiFailure, { status, body }: RawResponse, isRepeated: boolean): boolean {
  if (jsonObjectOrNull(body)?.ok !== false) return false;
  // As for a build that is too old, or a request that came too slowly: no word about what was in it.
  if (failure.is === 'malformed') return (status ?? 0) < 300;
  if (failure.is === 'notFound') return failure.code !== null || isRepeated;
  if (failure.is !== 'forbidden' && failure.is !== 'gone') return true;
  return (failure.code ?? failure.message) !== null;
}
