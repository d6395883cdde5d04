import type { ApiClient } from '../../network/client';
import { apiFailureCode, refusesChange } from '../../network/consequences';
import type { DataReader, RawResponse } from '../../network/envelope';
import { ApiFailure, err, type Result } from '../../network/failure';
import { isTrue, jsonObjectOrNull, mapOrEmpty, type JsonObject } from '../../records/json/values';
import type { LearnerLine } from './learner-line';
import { syncPushPath } from './push-protocol';

interface Exchange<T> {
  readonly method: string;
  readonly path: string;
  readonly body: JsonObject;
  readonly read: DataReader<T>;
}

export async function sendChanges<T>(
  line: LearnerLine,
  { method, path, body, read }: Exchange<T>,
): Promise<Result<T>> {
  return judge(line.api, await sendChange(line, method, path, body), read);
}

/**
 * When a change has no answer, or is about what is not found, that may be so for this one alone, or for all, as
 * while the server is renewed. So it is asked whether it is there.
 */
export async function sendChange(
  line: LearnerLine,
  method: string,
  path: string,
  body: JsonObject | null,
): Promise<RawResponse> {
  const { api, isWanted } = line;
  const reply = await api.sendChange(method, path, body, { isWanted, isProbed: true });
  if (isUnheard(reply)) return (await isServerOpen(line)) ? failed(reply) : reply;
  // Study changes are not refused for a missing address, and need not ask.
  if (reply.status !== 404 || path === syncPushPath) return reply;
  return (await isServerOpen(line)) ? reply : failed(reply);
}

/**
 * What stands before the server may keep back this change alone. It says that the server is closed, or answers
 * with a page of its own. Where the browser hides that, it looks like a line that was cut.
 */
const isUnheard = ({ status, failure }: RawResponse): boolean =>
  status === 503 || (failure?.is === 'network' && failure.kind !== 'offline');

async function isServerOpen({ api, isWanted }: LearnerLine): Promise<boolean> {
  const isOpen = (status: unknown) => !isTrue(mapOrEmpty(mapOrEmpty(status).maintenance).enabled);
  const flags = { isWanted, weight: 0 };
  const answer = await api.getWithMeta('/api/system/status', isOpen, {}, flags);
  return answer.is === 'Ok' && answer.value;
}

/** The change waits, and the others need not wait for it. */
const failed = ({ status }: RawResponse): RawResponse => ({
  status: null,
  body: null,
  failure: ApiFailure.server({ status }),
});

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
  return err(
    ApiFailure.server({ status: response.status, detail: apiFailureCode(answer.failure) }),
  );
}

/**
 * A closed or missing address says nothing about a change, not even in the server's own words. But it need
 * not name what is missing: when it says so again and again, that is not the address.
 */
function isMeant(failure: ApiFailure, { status, body }: RawResponse, isRepeated: boolean): boolean {
  if (jsonObjectOrNull(body)?.ok !== false) return false;
  // As for a build that is too old, or a request that came too slowly: no word about what was in it. 413 has
  // one: it is too large.
  if (failure.is === 'malformed') return (status ?? 0) < 300 || status === 413;
  if (failure.is === 'notFound') return failure.code !== null || isRepeated;
  if (failure.is !== 'forbidden' && failure.is !== 'gone') return true;
  return (failure.code ?? failure.message) !== null;
}
