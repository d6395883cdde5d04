import type { ApiFailure } from '../network/failure';

/** One page, as the server sends it. */
export interface Page<T> {
  readonly items: readonly T[];
  /** How many rows the server sent, where some of them may not have been readable. */
  readonly sent?: number;
  /** How many there are on all pages. Without it, a full page says that another may follow. */
  readonly total?: number;
  /** Why it is the copy of an earlier answer. */
  readonly stale?: ApiFailure | null;
}

/** The pages read so far, as one list, and what it is a list of. */
export interface PagedList<T, Q> {
  readonly query: Q;
  readonly items: readonly T[];
  readonly total: number | null;
  readonly hasMore: boolean;
  /** The first page is on its way. What was there before stays until it has come. */
  readonly isLoading: boolean;
  readonly isLoadingMore: boolean;
  /** Why there is nothing, or no further page. */
  readonly failure: ApiFailure | null;
  /** Why what is shown is no news: the last try has failed. */
  readonly stale: ApiFailure | null;
}

/** Before anything is asked. */
export const emptyList = <Q>(query: Q): PagedList<never, Q> => ({
  query,
  items: [],
  total: null,
  hasMore: false,
  isLoading: false,
  isLoadingMore: false,
  failure: null,
  stale: null,
});

/** How rows are told from each other, and how many come at a time. */
interface Paging<T> {
  readonly pageSize: number;
  readonly idOf: (item: T) => unknown;
}

/** The list with what another page has brought. */
export function withPage<T, Q>(
  list: PagedList<T, Q>,
  page: Page<T>,
  number: number,
  { pageSize, idOf }: Paging<T>,
): PagedList<T, Q> {
  const { items, sent = items.length, total, stale = null } = page;
  const mayFollow =
    total === undefined ? sent >= pageSize : rowsUpTo(number, page, pageSize) < total;
  const byId = new Map(list.items.map((item) => [idOf(item), item]));
  for (const item of items) if (!byId.has(idOf(item))) byId.set(idOf(item), item);
  return {
    ...emptyList(list.query),
    items: [...byId.values()],
    total: total ?? null,
    hasMore: sent > 0 && mayFollow,
    stale,
  };
}

export const rowsUpTo = (
  number: number,
  { items, sent = items.length }: Page<unknown>,
  pageSize: number,
): number => (number - 1) * pageSize + sent;
