import { accountIdOf } from '../../core/account/account';
import { apiClientProvider } from '../../core/account/api';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { appDatabaseProvider } from '../../core/data/database/provider';
import { whenSent } from '../../core/data/status/when-sent';
import { storedReads } from '../../core/data/stored-read';
import { outboxProvider, syncEngineProvider } from '../../core/data/sync/providers';
import { readPayload } from '../../core/data/sync/push-protocol';
import { noticeProvider } from '../../core/design/overlay/notices';
import { ignoreData } from '../../core/network/client';
import { ApiFailure, err, Ok, type Result } from '../../core/network/failure';
import { intOrZero } from '../../core/records/json/values';
import { newUuid } from '../../core/records/uuid';
import { controller, Notifier } from '../../core/state/notifier';
import type { Ref } from '../../core/state/ref';
import { both, type Both } from '../../core/text/language';

/** Why collecting a word was refused. */
type CollectRefusal = 'archived' | 'other';

export const collectionPath = '/api/collection';
const kind = 'collection.collect';

/** The server has it, or it waits on this device for a connection and arrives later. */
export type Collected = 'arrived' | 'waiting';

/** Puts a word among those that the learner studies, or takes its paused card back. */
export async function collectWord(ref: Ref, wordId: number): Promise<Result<Collected>> {
  const [changed, outbox] = [collectionChange(ref), ref.read(outboxProvider)];
  const isGuest = ref.read(sessionProvider).is === 'guest';
  const here = ref.control(collectedHere);
  const clientMutationId = newUuid();
  const answer = await ref
    .read(apiClientProvider)
    .postJson(collectionPath, ignoreData, { wordId, clientMutationId });
  if (answer.is === 'Ok') {
    here.add(wordId);
    await changed();
    return Ok('arrived');
  }
  if (answer.failure.is !== 'network' || isGuest) return answer;
  try {
    await outbox.enqueueMutation(clientMutationId, kind, collectionPath, { wordId });
  } catch {
    return err(ApiFailure.cancelled()); // the device, which does not keep it, has told the learner
  }
  here.add(wordId, true);
  return Ok('waiting');
}

/** The words collected on this device. What a page knows of them may be older. */
class CollectedHere extends Notifier<ReadonlySet<number>> {
  private isWaiting = false;

  build(): ReadonlySet<number> {
    const { ref } = this;
    ref.watch(storedReads); // new after a learner has begun anew: then nothing is collected
    whenSent(ref, () => {
      if (this.isWaiting) void this.readOutbox().then(collectionChange(ref));
    });
    queueMicrotask(() => void this.readOutbox());
    return new Set();
  }

  add(wordId: number, isWaiting = false): void {
    this.isWaiting ||= isWaiting;
    this.state = new Set(this.state).add(wordId);
  }

  remove(wordId: number): void {
    this.state = new Set([...this.state].filter((one) => one !== wordId));
  }

  /** An earlier run of the application may have left some there, and the server may refuse others. */
  private async readOutbox(): Promise<void> {
    const { ref } = this;
    const userId = accountIdOf(ref.read(sessionProvider));
    if (userId === null) return;
    const store = ref.read(appDatabaseProvider);
    const rows = await store.listOutboxOf(userId, kind).catch(() => []); // the learner is told elsewhere
    if (!ref.alive) return;
    this.isWaiting = rows.some(({ status }) => status !== 'rejected');
    for (const row of rows) {
      const wordId = intOrZero(readPayload(row)?.wordId);
      if (row.status === 'rejected') this.remove(wordId);
      else this.add(wordId, true);
    }
  }
}

export const collectedHere = provider(
  'collectedHere',
  controller(() => new CollectedHere()),
);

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

/** Tells the learner why a word was not collected. */
export function showCollectRefusal(ref: Ref, failure: ApiFailure): void {
  ref.control(noticeProvider).show({ text: refusals[refusalFor(failure)] });
}

const refusals: Readonly<Record<CollectRefusal, Both>> = {
  archived: both(
    "This word is archived and can't be added to your collection.",
    'Kata ini sudah diarsipkan dan tidak bisa ditambahkan ke koleksi.',
  ),
  other: both(
    "This word wasn't added to your collection. Try again in a moment.",
    'Kata ini belum masuk ke koleksimu. Coba beberapa saat lagi.',
  ),
};

export const refusalFor = (failure: ApiFailure): CollectRefusal =>
  failure.is === 'conflict' ? 'archived' : 'other';
