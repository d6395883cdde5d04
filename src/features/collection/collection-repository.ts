import { apiClientProvider } from '../../core/account/api';
import { provider } from '../../core/account/provider';
import type { Outbox } from '../../core/data/outbox/outbox';
import type { Change } from '../../core/data/outbox/queued-change';
import {
  storedReads,
  type ServerDocument,
  type Sourced,
  type StoredReads,
} from '../../core/data/stored-read';
import { outboxProvider } from '../../core/data/sync/providers';
import type { Arrival } from '../../core/network/arrival';
import type { ApiClient } from '../../core/network/client';
import type { Result } from '../../core/network/failure';
import { clockProvider, type Clock } from '../../core/platform/clock';
import { readJsonListOf } from '../../core/records/json/readers';
import { list, int } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { collectionChange, collectionPath } from './collect-word';
import { CollectedCard, collectedCardReader } from './collected-card';
import type { CollectionFilters } from './collection-filters';
import { readCollectionStats, type CollectionStats } from './collection-stats';

/** A full page says that another may follow. */
export const collectionPageSize = 30;

export class CollectionPage extends record('CollectionPage', {
  items: list(CollectedCard),
  page: int,
  pageSize: int,
}) {}

export type CollectionLoad = Sourced<CollectionPage>;

/** The words that the learner has chosen to study. `collectWord` adds to them. */
export class CollectionRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly reads: StoredReads,
    private readonly clock: Clock,
    private readonly outbox: Outbox,
    /** See `collectionChange`. */
    private readonly change: () => () => Promise<void>,
  ) {}

  /** `isForced`: not from memory, as the learner asks for news. */
  fetchPage(
    filters: CollectionFilters,
    page: number,
    isForced = false,
  ): Promise<Result<CollectionLoad>> {
    return this.reads.read(this.documentOf(filters, page), isForced);
  }

  readCopy = (filters: CollectionFilters): Promise<CollectionLoad | null> =>
    this.reads.readCopy(this.documentOf(filters, 1));

  fetchStats(isForced = false): Promise<Result<CollectionStats>> {
    const get = isForced ? 'getFresh' : 'getCached';
    return this.api[get](`${collectionPath}/stats`, readCollectionStats);
  }

  /** Makes a brand-new card of it. */
  resetCard = (wordId: number): Promise<Result<Arrival>> =>
    this.deliver({ kind: 'collection.reset', path: `${collectionPath}/${wordId}/reset` });

  /** It leaves the reviews and keeps its place in them until it is collected again. */
  pauseCard = (wordId: number): Promise<Result<Arrival>> =>
    this.deliver({
      kind: 'collection.pause',
      path: `${collectionPath}/${wordId}`,
      method: 'DELETE',
    });

  private documentOf(filters: CollectionFilters, page: number): ServerDocument<CollectionPage> {
    const read = (data: unknown) => {
      const items = readJsonListOf(data, collectedCardReader(this.clock.now()));
      return new CollectionPage({ items, page, pageSize: collectionPageSize });
    };
    const query = { ...filters.asked, page, pageSize: collectionPageSize };
    return { path: collectionPath, query, read };
  }

  private deliver(change: Change): Promise<Result<Arrival>> {
    const changed = this.change();
    return this.outbox.deliver(change, () => void changed());
  }
}

export const collectionRepositoryProvider = provider(
  'collectionRepositoryProvider',
  (ref) =>
    new CollectionRepository(
      ref.watch(apiClientProvider),
      ref.watch(storedReads),
      ref.watch(clockProvider),
      ref.watch(outboxProvider),
      () => collectionChange(ref),
    ),
  { auto: true },
);
