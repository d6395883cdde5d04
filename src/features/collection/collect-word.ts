import { apiClientProvider } from '../../core/account/api';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { storedReads } from '../../core/data/stored-read';
import { outboxProvider, syncEngineProvider } from '../../core/data/sync/providers';
import { newUuid } from '../../core/data/uuid';
import type { CollectRefusal } from '../../core/models/dictionary';
import { ignoreData } from '../../core/network/client';
import { ApiFailure, err, type Result } from '../../core/network/failure';
import type { Ref } from '../../core/state/ref';

export const collectionPath = '/api/collection';

/**
 * Puts a word among those that the learner studies, or takes its paused card back. Without a connection
 * the answer is a failure of the network, but the change waits in the outbox and arrives later.
 */
export async function collectWord(ref: Ref, wordId: number): Promise<Result<null>> {
  const [changed, outbox] = [collectionChange(ref), ref.read(outboxProvider)];
  const isGuest = ref.read(sessionProvider).is === 'guest';
  const clientMutationId = newUuid();
  const answer = await ref
    .read(apiClientProvider)
    .postJson(collectionPath, ignoreData, { wordId, clientMutationId });
  if (answer.is === 'Ok') await changed();
  else if (answer.failure.is === 'network' && !isGuest) {
    const kind = 'collection.collect';
    try {
      await outbox.enqueueMutation(clientMutationId, kind, collectionPath, { wordId });
    } catch {
      return err(ApiFailure.cancelled()); // the device, which does not keep it, has told the learner
    }
  }
  return answer;
}

/** Another value after each change: for whoever lists the collection. */
export const collectionNews = provider('collectionNews', () => Symbol('collection'));

/**
 * To be called before a change to the collection; what it gives, once the server has made it. The
 * dictionary says of each word whether it is in there, and the flashcards follow at once.
 */
export function collectionChange(ref: Ref): () => Promise<void> {
  const [reads, engine] = [ref.read(storedReads), ref.read(syncEngineProvider)];
  return async () => {
    await reads.forget(collectionPath, '/api/dictionary', '/api/library');
    engine?.fetchCards();
    ref.invalidate(collectionNews);
  };
}

export const refusalFor = (failure: ApiFailure): CollectRefusal =>
  failure.is === 'conflict' ? 'archived' : 'other';
