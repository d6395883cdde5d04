import { localeControllerProvider } from '../account/locale';
import type { ApiFailure, Result } from '../network/failure';
import { clockProvider } from '../platform/clock';
import { inTime } from '../platform/in-time';
import { whenOnline } from '../platform/online';
import { Notifier } from '../state/notifier';
import { emptyList, rowsUpTo, withPage, type Page, type PagedList } from './paged-list';
import { whenCaughtUp } from './sync/caught-up';

/**
 * Reads a list page by page. Answers to an older query are dropped, and nothing is listed twice or left
 * out when rows come and go on the server meanwhile.
 *
 *     class WordList extends PagedListController<Word, string> {
 *       protected readonly pageSize = 20;
 *       build = () => this.begin('');
 *       protected idOf = (word: Word) => word.id;
 *       protected fetchPage = (text: string, page: number) => this.ref.read(words).search(text, page);
 *     }
 */
export abstract class PagedListController<T, Q, K = void> extends Notifier<PagedList<T, Q>, K> {
  protected abstract readonly pageSize: number;
  /** How many of the server's rows have been read, as it counts them now. */
  private offset = 0;
  private loads = 0;
  /** What the list shown is an answer to. */
  private answered: { readonly query: Q } | null = null;

  protected abstract idOf(item: T): unknown;
  /** `isForced`: not from memory, as the learner asks for news. */
  protected abstract fetchPage(query: Q, page: number, isForced: boolean): Promise<Result<Page<T>>>;

  /** The first page as this device has kept it: shown as long as the line does not answer. */
  protected readCopy(_query: Q): Promise<Page<T> | null> {
    return Promise.resolve(null);
  }

  /** For `build`: the first page is asked for at once. */
  protected begin(query: Q): PagedList<T, Q> {
    this.keepFresh();
    this.answered = null;
    queueMicrotask(() => void this.load(query));
    return { ...emptyList(query), isLoading: true };
  }

  /** For a `build` that asks for nothing yet: what is shown is read again when it can be told better. */
  protected keepFresh(): void {
    whenOnline(this.ref, () => {
      const { stale, failure, items, isLoading } = this.state;
      if (isLoading || !(stale || failure)) return;
      void (stale || items.length === 0 ? this.refresh() : this.loadMore());
    });
    const translate = () => {
      const { items, isLoading } = this.state;
      if (isLoading || items.length > 0) void this.refresh(); // the rows are in the other language
    };
    this.ref.listen(localeControllerProvider, translate, ({ locale }) => locale);
  }

  /** For rows that tell of the learner's work. A list of several pages stays as it is: it would jump. */
  protected followWork(): void {
    whenCaughtUp(this.ref, () => {
      if (this.state.items.length <= this.pageSize) void this.refresh();
    });
  }

  /** Shows the first page of another query, or of the same one anew. */
  async load(query: Q, isForced = false): Promise<void> {
    const { ref } = this;
    if (!ref.alive) return;
    const load = ++this.loads;
    const isCurrent = () => ref.alive && load === this.loads;
    const isShown = this.state.query === query && this.state.items.length > 0;
    this.publish({ query, isLoading: true, isLoadingMore: false, failure: null });
    const asking = this.fetchPage(query, 1, isForced);
    if (!isShown && !(await inTime(ref.read(clockProvider), asking))) {
      const copy = await this.readCopy(query);
      if (copy && isCurrent()) this.showCopy(query, copy);
    }
    const answer = await asking;
    if (!isCurrent()) return;
    if (answer.is === 'Ok') this.take(emptyList(query), answer.value, 1);
    else this.fail(answer.failure);
  }

  refresh(): Promise<void> {
    return this.load(this.state.query, true);
  }

  /** Drops what is shown, and the answers on their way. */
  clear(query: Q): void {
    this.loads++;
    this.answered = null;
    this.publish(emptyList(query));
  }

  async loadMore(): Promise<void> {
    const { ref, loads: load } = this;
    const { query, hasMore, isLoading, isLoadingMore } = this.state;
    if (!hasMore || isLoading || isLoadingMore) return;
    this.publish({ isLoadingMore: true, failure: null });
    const page = Math.floor(this.offset / this.pageSize) + 1;
    const before = this.offset;
    const answer = await this.fetchPage(query, page, false);
    if (!ref.alive || load !== this.loads) return;
    const gone = before - this.offset;
    if (answer.is === 'Ok') this.take(this.state, answer.value, page, gone);
    else this.publish({ isLoadingMore: false, failure: answer.failure });
  }

  /** The first page has not come. What was shown stays, unless something else was asked for. */
  protected fail(failure: ApiFailure): void {
    const { query } = this.state;
    const isKnown = this.answered?.query === query;
    this.publish(isKnown ? { isLoading: false, stale: failure } : { ...emptyList(query), failure });
  }

  /** Shows a row otherwise, wherever it stands. */
  protected change(id: unknown, change: (item: T) => T): void {
    const items = this.state.items.map((item) => (this.idOf(item) === id ? change(item) : item));
    this.publish({ items });
  }

  /** The server has it no more. */
  protected remove(id: unknown): void {
    const items = this.state.items.filter((item) => this.idOf(item) !== id);
    if (items.length === this.state.items.length) return;
    this.publish({ items });
    this.leave();
  }

  /** A row is still shown, but the server does not count it any more: one read among the unread. */
  protected leave(): void {
    const { total } = this.state;
    this.offset = Math.max(0, this.offset - 1);
    this.publish({ total: total && total - 1 });
  }

  protected publish(changes: Partial<PagedList<T, Q>>): void {
    this.state = { ...this.state, ...changes };
  }

  private showCopy(query: Q, copy: Page<T>): void {
    this.append(emptyList(query), copy, 1);
    this.publish({ isLoading: true });
  }

  /** Where nothing of a full page is to be shown, nobody could scroll on to the next. */
  private take(list: PagedList<T, Q>, page: Page<T>, number: number, gone = 0): void {
    this.append(list, page, number, gone);
    if (page.items.length === 0 && page.sent === this.pageSize) void this.loadMore();
  }

  private append(list: PagedList<T, Q>, page: Page<T>, number: number, gone = 0): void {
    this.offset = rowsUpTo(number, page, this.pageSize) - gone;
    this.answered = list;
    const idOf = (item: T) => this.idOf(item);
    this.state = withPage(list, page, number, { pageSize: this.pageSize, idOf });
  }
}
