import { provider } from '../../core/account/provider';
import { PagedListController } from '../../core/data/paged-list-controller';
import { runCommand, sentLaterText } from '../../core/design/overlay/command';
import { noticeProvider, type Notice } from '../../core/design/overlay/notices';
import { isWaiting, type Arrival } from '../../core/network/arrival';
import { Ok, type ApiFailure, type Result } from '../../core/network/failure';
import { clockProvider } from '../../core/platform/clock';
import { delayed, type Delayed } from '../../core/platform/delayed';
import type { Time } from '../../core/records/time';
import { controller } from '../../core/state/notifier';
import { both } from '../../core/text/language';
import {
  isUnread,
  type InboxNotification,
  type NotificationsPage,
} from './data/inbox-notification';
import {
  notificationsPageSize,
  notificationsRepositoryProvider,
} from './data/notifications-repository';
import { pendingDeletes } from './pending-deletes';
import { unreadProvider } from './unread';

/** How long the learner can take back what they have thrown away (ms). */
const undoTime = 5000;

/** What the learner has been told, the newest first: all of it, or only what is unread. */
class NotificationsController extends PagedListController<InboxNotification, boolean> {
  protected readonly pageSize = notificationsPageSize;
  private readonly undos = new Map<string, Delayed>();
  /** Read or gone since the page opened: an answer that was on its way then does not know it yet. */
  private readonly read = new Map<string, Time>();
  private readonly gone = new Set<string>();
  /** All that have come since the page opened, whether or not only the unread ones are asked for now. */
  private readonly known = new Set<string>();

  build = () => {
    this.ref.watch(pendingDeletes, () => null);
    const showNews = (count: number, before: number) => count > before && this.showNews();
    this.ref.listen(unreadProvider, showNews, ({ count }) => count);
    return this.begin(false);
  };

  setUnreadOnly(unreadOnly: boolean): void {
    if (unreadOnly === this.state.query) return;
    this.clear(unreadOnly);
    void this.load(unreadOnly);
  }

  /** Where none is unread: whether others are left beside those that have just been thrown away. */
  hasOthers(leaving: ReadonlySet<string>): boolean {
    return [...this.known].some((id) => !this.gone.has(id) && !leaving.has(id));
  }

  async markRead(id: string): Promise<void> {
    const { ref } = this;
    const found = this.state.items.find((one) => one.id === id);
    if (!found || !isUnread(found)) return;
    const answer = await runCommand(ref, `notification:${id}`, {
      show: () => this.showRead([id]),
      send: () => ref.control(unreadProvider).markRead([id]),
    });
    if (!ref.alive || !answer) return;
    if (answer.is === 'Err') this.showUnread([id], answer.failure);
    else if (this.state.query) this.leave();
  }

  /** How many the server has marked; null when it has not. */
  async markAllRead(): Promise<number | null> {
    const { ref } = this;
    const { items } = this.state;
    const ids = items.filter(isUnread).map(({ id }) => id);
    const [repository, unread] = this.tools;
    const answer = await runCommand(ref, 'notifications', {
      show: () => this.showRead(ids),
      send: () => repository.markAllNotificationsRead(items, () => void unread.refresh()),
      later: sentLaterText,
    });
    if (!answer) return null;
    if (answer.is === 'Ok') {
      unread.lower(Infinity);
      // No unread ones follow any more.
      if (ref.alive && this.state.query) this.publish({ hasMore: false });
      return answer.value === 'waiting' ? null : answer.value;
    }
    if (ref.alive) this.showUnread(ids, answer.failure);
    return null;
  }

  /** Also done at once when the page is left or the application put aside. */
  deleteWithUndo(id: string): void {
    const { ref } = this;
    if (ref.read(pendingDeletes).has(id)) return;
    ref.control(pendingDeletes).add(id);
    const notice: Notice = {
      text: both('Notification deleted', 'Notifikasi dihapus'),
      action: { label: both('Undo', 'Urungkan'), run: () => this.undoDelete(id) },
    };
    const notices = ref.control(noticeProvider);
    notices.show(notice);
    const [repository, unread] = this.tools;
    const waiting = delayed(ref, undoTime);
    this.undos.set(id, waiting);
    waiting.schedule(async () => {
      this.undos.delete(id);
      // What it offers would come to nothing now.
      if (ref.read(noticeProvider) === notice) notices.dismiss();
      const wasUnread = this.state.items.some((one) => one.id === id && isUnread(one));
      const answer = await repository.deleteNotification(id, () => void unread.refresh());
      if (wasUnread && isWaiting(answer)) unread.lower(1);
      if (ref.alive) this.endDeletion(id, answer);
    });
  }

  undoDelete(id: string): void {
    const waiting = this.undos.get(id);
    if (!waiting || !this.ref.alive) return;
    waiting.cancel();
    this.undos.delete(id);
    this.ref.control(pendingDeletes).remove(id);
  }

  protected idOf = ({ id }: InboxNotification): string => id;

  protected async fetchPage(unreadOnly: boolean, page: number): Promise<Result<NotificationsPage>> {
    const [repository] = this.tools;
    const { total: before } = this.state;
    const answer = await repository.fetchNotificationsPage(page, unreadOnly);
    if (answer.is === 'Err') return answer;
    const { items, total } = answer.value;
    // Another device has taken some away: what has moved up stands on the page before.
    const hasMoved = page > 1 && before !== null && total < before;
    const earlier = hasMoved && (await repository.fetchNotificationsPage(page - 1, unreadOnly));
    const moved = earlier && earlier.is === 'Ok' ? earlier.value.items : [];
    return Ok({ ...answer.value, items: this.asAsked(unreadOnly, [...moved, ...items]) });
  }

  protected override async readCopy(unreadOnly: boolean): Promise<NotificationsPage | null> {
    const copy = await this.tools[0].readCopy(unreadOnly);
    return copy && { ...copy, items: this.asAsked(unreadOnly, copy.items) };
  }

  /** A list that cannot be brought up to date says so, and does not pass for news. */
  protected override fail(failure: ApiFailure): void {
    this.publish({ items: [], total: null, hasMore: false, isLoading: false, failure });
  }

  /** Something new has come. Who has read on to older ones keeps their place. */
  private showNews(): void {
    const { isLoading, items } = this.state;
    if (!isLoading && items.length <= this.pageSize) void this.refresh();
  }

  /** The server may still count among the unread what has been read here. */
  private asAsked(unreadOnly: boolean, items: readonly InboxNotification[]) {
    const known = this.asOfNow(items);
    return unreadOnly ? known.filter(isUnread) : known;
  }

  private asOfNow(items: readonly InboxNotification[]): readonly InboxNotification[] {
    for (const { id } of items) this.known.add(id);
    return items
      .filter(({ id }) => !this.gone.has(id))
      .map((one) => {
        const readAt = isUnread(one) ? this.read.get(one.id) : undefined;
        // Whatever stays the same is not drawn again.
        return readAt === undefined ? one : one.copy({ readAt });
      });
  }

  private showRead(ids: readonly string[]): void {
    const now = this.ref.read(clockProvider).now();
    for (const id of ids) this.read.set(id, now);
    this.publish({ items: this.asOfNow(this.state.items) });
  }

  private showUnread(ids: readonly string[], failure: ApiFailure): void {
    const again = new Set(ids);
    for (const id of ids) this.read.delete(id);
    const items = this.state.items.map((one) =>
      again.has(one.id) ? one.copy({ readAt: null }) : one,
    );
    this.publish({ items, stale: failure });
  }

  private endDeletion(id: string, answer: Result<Arrival>): void {
    if (answer.is === 'Ok') {
      this.gone.add(id);
      this.remove(id);
    } else {
      this.publish({ stale: answer.failure });
    }
    this.ref.control(pendingDeletes).remove(id);
  }

  /** Taken before the server is asked: the page may be left when it answers. */
  private get tools() {
    const { ref } = this;
    return [ref.read(notificationsRepositoryProvider), ref.control(unreadProvider)] as const;
  }
}

export const notificationsControllerProvider = provider(
  'notificationsControllerProvider',
  controller(() => new NotificationsController()),
  { auto: true },
);
