import { apiClientProvider } from '../../core/account/api';
import { sessionProvider } from '../../core/account/session';
import { storedReads, type StoredReads } from '../../core/data/stored-read';
import { outboxProvider } from '../../core/data/sync/providers';
import { newUuid } from '../../core/data/uuid';
import type { CollectRefusal } from '../../core/models/dictionary';
import { ignoreData } from '../../core/network/client';
import type { ApiFailure, Result } from '../../core/network/failure';
import type { Ref } from '../../core/state/ref';

export const collectionPath = '/api/collection';

/**
 * Puts a word among those that the learner studies, or takes its paused card back. Without a connection
 * the answer is a failure, but the change waits in the outbox and arrives later.
 */
export async function collectWord(ref: Ref, wordId: number): Promise<Result<null>> {
  const [reads, outbox] = [ref.read(storedReads), ref.read(outboxProvider)];
  const isGuest = ref.read(sessionProvider).is === 'guest';
  const clientMutationId = newUuid();
  const answer = await ref
    .read(apiClientProvider)
    .postJson(collectionPath, ignoreData, { wordId, clientMutationId });
  if (answer.is === 'Ok') await forgetCollected(reads);
  else if (answer.failure.is === 'network' && !isGuest) {
    const kind = 'collection.collect';
    await outbox.enqueueMutation(clientMutationId, kind, collectionPath, { wordId });
  }
  return answer;
}

/** After a change to the collection: the dictionary says of each word whether it is in there. */
export const forgetCollected = (reads: StoredReads): Promise<void> =>
  reads.forget(collectionPath, '/api/dictionary', '/api/library');

export const refusalFor = (failure: ApiFailure): CollectRefusal =>
  failure.is === 'conflict' ? 'archived' : 'other';
