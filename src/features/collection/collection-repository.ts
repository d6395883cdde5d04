import { provider } from '../../core/account/provider';
import type { Outbox } from '../../core/data/outbox/outbox';
import type { Change } from '../../core/data/outbox/queued-change';
import {
  storedReads,
  type ServerDocument,
  type Sourced,
  type StoredReads,
} from '../../core/data/stored-read';
import type { WordChoice } from '../../core/data/stores/card-store';
import { outboxProvider } from '../../core/data/sync/providers';
import { wordsOf } from '../../core/data/sync/words-of';
import type { Arrival } from '../../core/network/arrival';
import { Ok, type Result } from '../../core/network/failure';
import { clockProvider, type Clock } from '../../core/platform/clock';
import { readJsonListOf } from '../../core/records/json/readers';
import { list, int } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import type { Time } from '../../core/records/time';
import { collectionChange, collectionPath, collectKind, wordChoice } from './collect-word';
import { CollectedCard, collectedCardReader } from './collected-card';
import type { CollectionFilters } from './collection-filters';
import { readCollectionStats, type CollectionStats } from './collection-stats';

const pauseKind = 'collection.pause';

/** A full page says that another may follow. */
export const collectionPageSize = 30;

class CollectionPage extends record('CollectionPage', {
  items: list(CollectedCard),
  page: int,
  pageSize: int,
}) {}

type CollectionLoad = Sourced<CollectionPage>;

/** The words that the learner has chosen to study. `collectWord` adds to them. */
class CollectionRepository {
  constructor(
    private readonly reads: StoredReads,
    private readonly clock: Clock,
    private readonly outbox: Outbox,
    /** See `collectionChange` and `wordChoice`. */
    private readonly change: () => () => Promise<void>,
    private readonly choice: () => ReturnType<typeof wordChoice>,
  ) {}

  /** `isForced`: not from memory, as the learner asks for news. */
  async fetchPage(
    filters: CollectionFilters,
    page: number,
    isForced = false,
  ): Promise<Result<CollectionLoad>> {
    const asLeft = this.pauses(); // before the server is asked, which may hear of them meanwhile
    const answer = await this.reads.read(this.documentOf(filters, page), isForced);
    return answer.is === 'Err' ? answer : Ok((await asLeft)(answer.value));
  }

  async readCopy(filters: CollectionFilters): Promise<CollectionLoad | null> {
    const copy = await this.reads.readCopy(this.documentOf(filters, 1));
    return copy && (await this.pauses())(copy);
  }

  fetchStats(isForced = false): Promise<Result<Sourced<CollectionStats>>> {
    const stats = { path: `${collectionPath}/stats`, read: readCollectionStats };
    return this.reads.read(stats, isForced);
  }

  /** Makes a brand-new card of it. */
  resetCard = (wordId: number): Promise<Result<Arrival>> =>
    this.deliver(wordId, 'reset', {
      kind: 'collection.reset',
      path: `${collectionPath}/${wordId}/reset`,
    });

  /** It leaves the reviews and keeps its place in them until it is collected again. */
  pauseCard = (wordId: number): Promise<Result<Arrival>> =>
    this.deliver(wordId, 'pause', {
      kind: pauseKind,
      path: `${collectionPath}/${wordId}`,
      method: 'DELETE',
      body: { wordId },
      isDated: true,
    });

  private documentOf(filters: CollectionFilters, page: number): ServerDocument<CollectionPage> {
    const read = (data: unknown) => {
      const items = readJsonListOf(data, collectedCardReader(this.clock.now()));
      return new CollectionPage({ items, page, pageSize: collectionPageSize });
    };
    const query = { ...filters.asked, page, pageSize: collectionPageSize };
    return { path: collectionPath, query, read };
  }

  /** Shows as paused, or not, what the learner has left so and the server has not heard of yet. */
  private async pauses(): Promise<(load: CollectionLoad) => CollectionLoad> {
    const rows = await Promise.all(
      [pauseKind, collectKind].map((kind) => this.outbox.waiting(kind)),
    );
    const pausedAt = new Map<number, Time | null>();
    for (const row of rows.flat().sort((a, b) => a.id - b.id)) {
      const at = row.kind === pauseKind ? row.createdAt : null;
      for (const wordId of wordsOf(row)) pausedAt.set(wordId, at);
    }
    const asLeft = (card: CollectedCard) => {
      const suspendedAt = pausedAt.get(card.wordId);
      return suspendedAt === undefined ? card : card.copy({ srs: card.srs.copy({ suspendedAt }) });
    };
    return (load) => load.copy({ value: load.value.copy({ items: load.value.items.map(asLeft) }) });
  }

  private async deliver(
    wordId: number,
    choice: WordChoice,
    change: Change,
  ): Promise<Result<Arrival>> {
    const [changed, choose] = [this.change(), this.choice()];
    const answer = await this.outbox.deliver(change, () => void changed());
    if (answer.is === 'Ok') await choose([wordId], choice);
    return answer;
  }
}

export const collectionRepositoryProvider = provider(
  'collectionRepositoryProvider',
  (ref) =>
    new CollectionRepository(
      ref.watch(storedReads),
      ref.watch(clockProvider),
      ref.watch(outboxProvider),
      () => collectionChange(ref),
      () => wordChoice(ref),
    ),
  { auto: true },
);
