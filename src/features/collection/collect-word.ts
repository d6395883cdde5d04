import { accountIdOf } from '../../core/account/account';
import { apiClientProvider } from '../../core/account/api';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { appDatabaseProvider } from '../../core/data/database/provider';
import type { Change } from '../../core/data/outbox/queued-change';
import { storedReads } from '../../core/data/stored-read';
import type { WordChoice } from '../../core/data/stores/card-store';
import { whenSent } from '../../core/data/sync/caught-up';
import { outboxProvider, syncEngineProvider } from '../../core/data/sync/providers';
import { wordsOf } from '../../core/data/sync/words-of';
import { noticeProvider } from '../../core/design/overlay/notices';
import { JlptLevel } from '../../core/models/jlpt-level';
import type { Arrival } from '../../core/network/arrival';
import { ignoreData } from '../../core/network/client';
import type { DataReader } from '../../core/network/envelope';
import { ApiFailure, err, Ok, type Result } from '../../core/network/failure';
import { controller, Notifier } from '../../core/state/notifier';
import type { Ref } from '../../core/state/ref';
import { both, type Both } from '../../core/text/language';
import { savedForLater } from '../../core/text/saved-here';

/** Why collecting a word was refused. */
type CollectRefusal = 'archived' | 'other';

export const collectionPath = '/api/collection';
export const collectKind = 'collection.collect';

/** What has become of a word that was collected without a connection. */
export const inCollectionLater = savedForLater(
  'It reaches your collection',
  'Nanti masuk ke koleksimu',
);

interface Collecting {
  /** So that home can count the word without a connection. */
  readonly level?: JlptLevel | undefined;
  /** Runs as soon as it is safe on this device. */
  readonly onKept?: (() => void) | undefined;
}

/** Puts a word among those that the learner studies, or takes its paused card back. */
export async function collectWord(
  ref: Ref,
  wordId: number,
  { level, onKept }: Collecting = {},
): Promise<Result<Arrival>> {
  const here = { level: level && JlptLevel.wire[level] };
  const request = { path: collectionPath, body: { wordId }, here, isDated: true };
  const answer = await collect(ref, [wordId], request, ignoreData, onKept);
  return answer?.is === 'Err' ? answer : Ok(answer ? 'arrived' : 'waiting');
}

/** The same for any request that collects words. Gives the server's answer; null when it waits. */
export async function collect<T>(
  ref: Ref,
  wordIds: readonly number[],
  request: Pick<Change, 'path' | 'body' | 'here' | 'isDated'>,
  read: DataReader<T>,
  onKept = () => {},
): Promise<Result<T> | null> {
  if (accountIdOf(ref.read(sessionProvider)) === null) return err(ApiFailure.unauthorized());
  const [changed, here] = [collectionChange(ref), ref.control(collectedHere)];
  const choose = wordChoice(ref);
  const { soon, isKept } = await ref
    .read(outboxProvider)
    .send({ kind: collectKind, ...request }, read);
  if (isKept) {
    here.add(wordIds);
    onKept();
  }
  const answer = await soon;
  if (answer?.is === 'Err') here.remove(wordIds);
  else {
    here.add(wordIds, answer === null);
    await choose(wordIds, 'resume');
  }
  if (answer?.is === 'Ok') await changed();
  return answer;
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

  add(wordIds: readonly number[], isWaiting = false): void {
    this.isWaiting ||= isWaiting;
    this.state = new Set([...this.state, ...wordIds]);
  }

  remove(wordIds: readonly number[]): void {
    this.state = new Set([...this.state].filter((one) => !wordIds.includes(one)));
  }

  /** An earlier run of the application may have left some there, and the server may refuse others. */
  private async readOutbox(): Promise<void> {
    const { ref } = this;
    const userId = accountIdOf(ref.read(sessionProvider));
    if (userId === null) return;
    const store = ref.read(appDatabaseProvider);
    const rows = await store.listOutboxOf(userId, collectKind).catch(() => []); // the learner is told elsewhere
    if (!ref.alive) return;
    this.isWaiting = rows.some(({ status }) => status !== 'rejected');
    for (const row of rows) {
      const words = wordsOf(row);
      if (row.status === 'rejected') this.remove(words);
      else this.add(words, true);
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

type Choose = (wordIds: readonly number[], choice: WordChoice) => Promise<void>;

/** To be called before a change, too; what it gives, once that is safe: this device goes by it at once. */
export function wordChoice(ref: Ref): Choose {
  const [store, api] = [ref.read(appDatabaseProvider), ref.read(apiClientProvider)];
  const userId = accountIdOf(ref.read(sessionProvider)) ?? '';
  return (wordIds, choice) =>
    store.changeWords(userId, wordIds, choice, api.serverNow()).catch(() => {}); // then it follows later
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

/** Why a guest who would collect a word comes to the sign-in. */
export const signInToCollect = both(
  'Sign in to add words to your collection.',
  'Masuk dulu untuk menambahkan kata ke koleksimu.',
);
