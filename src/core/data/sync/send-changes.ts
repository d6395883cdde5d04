import { apiFailureCode } from '../../network/consequences';
import type { DataReader } from '../../network/envelope';
import { ApiFailure, err, type Result } from '../../network/failure';
import type { JsonObject } from '../../records/json/values';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';

interface Exchange<T> {
  readonly method: string;
  readonly path: string;
  readonly body: JsonObject;
  readonly read: DataReader<T>;
}

/**
 * What stands before the server answers, too: with a page of its own, or while there is no server. Such
 * a refusal counts as a fault of the server, unless it has come again and again for a long time.
 */
export async function sendChanges<T>(
  { api, clock, isWanted }: LearnerLine,
  [oldest]: readonly OutboxEntry[],
  { method, path, body, read }: Exchange<T>,
): Promise<Result<T>> {
  let isFromServer = false;
  const readOwn = (data: unknown) => {
    isFromServer = true;
    return read(data);
  };
  const answer = await api.sendMutation(method, path, readOwn, body, { isWanted });
  if (answer.is === 'Ok' || isFromServer || hasReason(answer.failure)) return answer;
  if (oldest && oldest.attempts > 7 && clock.now() - oldest.createdAt > day) return answer;
  return err(ApiFailure.server({ detail: apiFailureCode(answer.failure) }));
}

const day = 86_400_000;

/** A closed or missing address says nothing about a change, nor does a page that is none of ours. */
function hasReason(failure: ApiFailure): boolean {
  if (failure.is === 'notFound') return failure.code !== null;
  if (failure.is === 'forbidden' || failure.is === 'gone') {
    return (failure.code ?? failure.message) !== null;
  }
  return failure.is !== 'malformed';
}
